// No push reaches a page that is not there.
export {};
