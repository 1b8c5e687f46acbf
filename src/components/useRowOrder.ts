/** On phones the screen reader goes by what it sees. */
export const listRow = {};
export const useRowOrder = () => {};
