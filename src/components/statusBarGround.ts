const wanted: { color: string }[] = [];

/**
 * Paints the ground of the status bar for as long as something is shown. The returned function gives it back to what is
 * shown then: a sheet may have other colours than the screen below it.
 */
export function holdGround(color: string, paint: (color: string) => void) {
  const own = { color };
  wanted.push(own);
  paint(color);
  return () => {
    wanted.splice(wanted.indexOf(own), 1);
    const newest = wanted.at(-1);
    if (newest) paint(newest.color);
  };
}
