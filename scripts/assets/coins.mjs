// Round coin logos: a published one where there is one, else a disc with the coin's ticker.
import { existsSync, readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";

const require = createRequire(import.meta.url);
const coins = join(dirname(require.resolve("cryptocurrency-icons/package.json")), "svg/color");
const marks = require("@iconify-json/token-branded/icons.json");

const svg = (size, body) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}">${body}</svg>`;

/** The coin's logo of the first set, a disc already. */
export function coinLogo(ticker) {
  const file = join(coins, `${ticker}.svg`);
  // One logo's disc is as dark as the dark theme itself.
  return existsSync(file) ? readFileSync(file, "utf8").replace("#0D1E30", "#0033AD") : undefined;
}

/** A bare mark of the second set on a disc of ours; `tint` draws it in one colour. */
export function markOnDisc(name, disc = "#FFFFFF", tint) {
  const icon = marks.icons[name] ?? marks.icons[marks.aliases[name]?.parent];
  if (!icon) return;
  const body = tint ? icon.body.replace(/(fill|stroke)="#[^"]*"/g, `$1="${tint}"`) : icon.body;
  // Pale discs get a rim, or they would melt into a white screen.
  const rim =
    disc === "#FFFFFF" ? `<circle cx="24" cy="24" r="23.250" fill="none" stroke="#E3E1EC" stroke-width="1.500"/>` : "";
  return svg(
    48,
    `<circle cx="24" cy="24" r="24" fill="${disc}"/>${rim}<g transform="translate(7.200 7.200) scale(1.400)">${body}</g>`,
  );
}

const hues = [
  "#D10C78",
  "#7A3FC4",
  "#4FA9CC",
  "#E8913F",
  "#3B82C4",
  "#2FA58B",
  "#C2488E",
  "#5B6BC8",
  "#B8562F",
  "#6C7A89",
];
const shade = (colour) =>
  `#${[1, 3, 5]
    .map((i) =>
      Math.round(Number.parseInt(colour.slice(i, i + 2), 16) * 0.86)
        .toString(16)
        .padStart(2, "0"),
    )
    .join("")}`;

/** A disc with the ticker. The same ticker always gets the same colour. */
export function tickerDisc(
  ticker,
  colour = hues[[...ticker].reduce((sum, c) => sum * 31 + c.charCodeAt(0), 7) % hues.length],
) {
  const text = ticker.toUpperCase().slice(0, 5);
  const size = [0, 46, 38, 31, 25, 21][text.length];
  return svg(
    96,
    `<circle cx="48" cy="48" r="48" fill="${colour}"/><path d="M81.900 14.100a48 48 0 0 1-67.800 67.800z" fill="${shade(colour)}"/>
    <text x="48" y="${48 + size * 0.355}" text-anchor="middle" font-weight="700" font-size="${size}" fill="#FFFFFF">${text}</text>`,
  );
}
