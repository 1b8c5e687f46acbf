// Lines for a font, which knows filled shapes only. Every shape turns clockwise, so that overlapping ones add up.

/** A line with round ends through any number of points. */
export function line(width, ...points) {
  const r = width / 2;
  return points
    .slice(1)
    .map(([x, y], i) => {
      const [fx, fy] = points[i];
      const length = Math.hypot(x - fx, y - fy);
      const [nx, ny] = [(-(y - fy) / length) * r, ((x - fx) / length) * r];
      const arc = `A${r} ${r} 0 0 1`;
      return `M${fx + nx} ${fy + ny}${arc} ${fx - nx} ${fy - ny}L${x - nx} ${y - ny}${arc} ${x + nx} ${y + ny}Z`;
    })
    .join("");
}

const circle = (x, y, r, turn) =>
  `M${x - r} ${y}A${r} ${r} 0 0 ${turn} ${x + r} ${y}A${r} ${r} 0 0 ${turn} ${x - r} ${y}Z`;

export const disc = (x, y, r) => circle(x, y, r, 1);
export const ring = (x, y, r, width) => circle(x, y, r + width / 2, 1) + circle(x, y, r - width / 2, 0);

export const box = (x, y, w, h, r = 0) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}Z`;

const hole = (x, y, w, h, r) =>
  `M${x + r} ${y}a${r} ${r} 0 0 0 ${-r} ${r}v${h - 2 * r}a${r} ${r} 0 0 0 ${r} ${r}h${w - 2 * r}a${r} ${r} 0 0 0 ${r} ${-r}v${2 * r - h}a${r} ${r} 0 0 0 ${-r} ${-r}Z`;

export const frame = (x, y, w, h, r, width) =>
  box(x, y, w, h, r) + hole(x + width, y + width, w - 2 * width, h - 2 * width, Math.max(r - width, 0.01));
