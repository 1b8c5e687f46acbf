// A browser brings everything along.
export {};
