// Round coin logos: a published one where there is one, else a disc with the coin's ticker.
import { existsSync, readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { pathToFileURL } from "node:url";

const require = createRequire(import.meta.url);
const coins = join(dirname(require.resolve("cryptocurrency-icons/package.json")), "svg/color");
const brands = join(dirname(require.resolve("@web3icons/core")), "svgs");

/** A coin's logo from the first set, a disc already. */
export function coinLogo(ticker) {
  const file = join(coins, `${ticker}.svg`);
  // One logo's disc is as dark as the dark theme itself.
  return existsSync(file) ? readFileSync(file, "utf8").replace("#0D1E30", "#0033AD") : undefined;
}

/** A logo from the second set, `networks/…` or `tokens/…`: a square in the brand's colour, cut to a disc here. */
export async function brandLogo(name) {
  const file = join(brands, `${name.replace("/", "/background/")}.svg.js`);
  if (!existsSync(file)) return;
  const { default: svg } = await import(pathToFileURL(file).href);
  const body = svg.replace(/<\/?svg[^>]*>/g, "");
  // A faint rim: some discs are as white as a white screen, others as dark as a dark one.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none"><clipPath id="disc"><circle cx="12" cy="12" r="12"/></clipPath><g clip-path="url(#disc)">${body}<circle cx="12" cy="12" r="11.750" stroke="#8A8FA8" stroke-opacity=".35" stroke-width=".5"/></g></svg>`;
}

const hues = [
  "#D10C78",
  "#7A3FC4",
  "#3E95B8",
  "#D97F2C",
  "#3B82C4",
  "#2A9480",
  "#C2488E",
  "#5B6BC8",
  "#B8562F",
  "#66758A",
];
const darker = (colour) =>
  `#${[1, 3, 5]
    .map((i) =>
      Math.round(Number.parseInt(colour.slice(i, i + 2), 16) * 0.88)
        .toString(16)
        .padStart(2, "0"),
    )
    .join("")}`;

/** A disc with the ticker. The same seed always gives the same colour. */
export function tickerDisc(ticker, seed = ticker) {
  const colour = hues[[...seed].reduce((sum, c) => (sum * 31 + c.charCodeAt(0)) % 9973, 7) % hues.length];
  const text = ticker.toUpperCase().slice(0, 6);
  const size = [0, 50, 42, 34, 27, 22, 18.5][text.length];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><circle cx="48" cy="48" r="48" fill="${colour}"/>
<path d="M81.900 14.100a48 48 0 0 1-67.800 67.800z" fill="${darker(colour)}"/>
<text x="48" y="${48 + size * 0.36}" text-anchor="middle" font-weight="700" font-size="${size}" fill="#FFFFFF">${text}</text></svg>`;
}
