/** The size of figures that share a line. Long ones give way in size, for a digit that is cut off tells a lie. */
export const fitting = (fontSize: number, room: number, ...texts: string[]) =>
  Math.min(fontSize, room / texts.reduce((length, text) => length + text.length, 0));
