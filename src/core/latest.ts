/**
 * Drops outdated answers: `const begin = latest()`, then `const isNewest = begin()` before each request, and
 * `isNewest()` after it.
 */
export function latest() {
  let newest = 0;
  return () => {
    const mine = ++newest;
    return () => mine === newest;
  };
}
