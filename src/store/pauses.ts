/**
 * How many seconds a service that does not answer is left alone before each further try. After the last one the next
 * refresh asks.
 */
export const PAUSES = [5, 10, 20, 40, ...Array<number>(15).fill(60)];
