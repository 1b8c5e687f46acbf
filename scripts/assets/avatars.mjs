// Makes the pictures that a wallet can wear, and the table that names them.
import { readFileSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { clubShield } from "./clubs.mjs";
import { brandLogo, coinLogo, tickerDisc } from "./coins.mjs";
import { writePicture } from "./draw.mjs";
import { flag } from "./flags.mjs";
import { source } from "./root.mjs";

const require = createRequire(import.meta.url);
const { tokens: known } = require("@web3icons/common");
const manifest = require("cryptocurrency-icons/manifest.json");
const names = JSON.parse(readFileSync(source("data/avatars/names.json"), "utf8"));

/**
 * Brackets go before the spaces become underscores: "Arbitrum (ETH)" gives arbitrum_eth. Other
 * signs, such as a hyphen, stay in the key.
 */
const keyOf = (name) => name.toLowerCase().replace(/[()]/g, "").trim().split(" ").join("_");
const drawing = (path) => readFileSync(source(`assets/source/${path}.svg`), "utf8");

const letters = (name) =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9 ]/g, "")
    .trim();

/** Tickers are used again by other projects: a logo counts only when the names agree too. */
function sameProject(one, other) {
  const [a, b] = [letters(one), letters(other)];
  const [x, y] = [a, b].map((name) => name.replaceAll(" ", ""));
  // The first word, cut to five letters, is enough if it has more than three: "Cosmos Hub" and
  // "Cosmos Network" agree on "cosmo", while "The Graph" and "The Sandbox" share only "the" and do
  // not.
  const [start, begin] = [a, b].map((name) => name.split(" ")[0].slice(0, 5));
  return x.includes(y) || y.includes(x) || (start.length > 3 && start === begin);
}

/** Projects that go by another name in the sets. */
const renamed = new Set(
  "BTCST CTK CDAI CUSDC CRPT CRO EGLD FEI MFT LBC MCO NXM PAX QLC RFOX SLP SXP SWTH TKO XDC XDB".split(" "),
);

/**
 * A name must read "Project (TICKER)", with or without something after the bracket; otherwise the
 * match is null and the run stops here. Fixed pictures come first, then the disc for a second
 * picture, then the first set, the second set and at last a disc. For a second picture the whole
 * name is the seed, so its colour does not hang on the ticker alone.
 */
async function tokenPicture(name) {
  const [, project, ticker, second] = name.match(/^(.*) \((.*?)\)(.*)$/);
  const symbol = ticker.toLowerCase();
  if (keyOf(name) === "vyn_vyn_network") return drawing("pictures/vyn");
  if (keyOf(name) === "arbitrum_eth") return brandLogo("networks/arbitrum-one");
  // The second picture of a token must not be the first one again.
  if (second.startsWith("-")) return tickerDisc(ticker, name);

  const agrees = (other) => renamed.has(ticker.toUpperCase()) || sameProject(other, project);
  // This looks at the first coin with the ticker and tests its name afterwards, whereas the search
  // below goes on until ticker and name both fit.
  const listed = manifest.find((coin) => coin.symbol.toLowerCase() === symbol);
  const brand = known.find((token) => token.symbol.toLowerCase() === symbol && agrees(token.name));
  return (
    (listed && agrees(listed.name) && coinLogo(symbol)) ||
    (brand && (await brandLogo(`tokens/${brand.filePath.split(":")[1]}`))) ||
    tickerDisc(ticker)
  );
}

/**
 * Promise.all keeps the order of the names, so a picture's place here, and with it its number in
 * the table, does not depend on which logo loads first.
 */
const pictures = [
  ...names.avatar.map((name) => [keyOf(name), drawing(`avatars/${keyOf(name)}`)]),
  ...names.flag.map((name) => [keyOf(name), flag(keyOf(name))]),
  ...names.football_club.map((name) => [keyOf(name), clubShield(keyOf(name))]),
  ["tazmi_wallet", drawing("pictures/app-icon")],
  ...(await Promise.all(names.token.map(async (name) => [keyOf(name), await tokenPicture(name)]))),
];
for (const [key, svg] of pictures) await writePicture(`avatar/${key}`, svg, 132);

/**
 * A key that starts with a digit or holds a hyphen needs quotes in the table: 1inch_1inch is
 * written as "1inch_1inch".
 */
const quoted = (key) => (/^[a-z_]\w*$/.test(key) ? key : JSON.stringify(key));
// The import p0 and the entry that uses it get their number from the same list, so both loops must
// run over `pictures` in the same order.
writeFileSync(
  source("data/avatars/table.ts"),
  `// Written by scripts/assets/avatars.mjs. Reach it through load.ts: it names ${pictures.length} pictures.
${pictures.map(([key], i) => `import p${i} from "~/assets/images/avatar/${key}.png";`).join("\n")}

/** Avatar key to picture. It has no prototype, so that it answers to its own keys only. */
export const AVATARS_DETAIL: Readonly<Partial<Record<string, number>>> = Object.assign(Object.create(null), {
${pictures.map(([key], i) => `  ${quoted(key)}: p${i},`).join("\n")}
});
`,
);
