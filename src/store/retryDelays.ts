/**
 * How many seconds a service that does not answer is left alone before each further try. It never ends: a node may be
 * back after a night. The next refresh replaces the waiting one.
 */
export function* retryDelays() {
  for (const seconds of [5, 10, 20, 40]) yield seconds;
  while (true) yield 60;
}
