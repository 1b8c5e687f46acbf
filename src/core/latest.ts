/** Each call marks a new start. The answer tells, later, whether it is still the newest one. */
export function latest() {
  let newest = 0;
  return () => {
    const mine = ++newest;
    return () => mine === newest;
  };
}
