/** On phones the whole app is one file: there is nothing to wait for. */
export const loadShared = async () => {};
