// Flags by their English names, as squares that any frame may cut round.
import { readdirSync, readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";

const require = createRequire(import.meta.url);
/**
 * Resolving the package's own package.json finds its root wherever it is installed.
 */
const folder = join(dirname(require.resolve("circle-flags/package.json")), "flags");

/**
 * Accents are split off and dropped before the other signs become underscores, or an accented
 * letter would turn into one. "&" is spelled out first for the same reason: "Bosnia & Herzegovina"
 * gives bosnia_and_herzegovina.
 */
const plain = (name) =>
  name
    .normalize("NFD")
    .replace(/\p{M}/gu, "")
    .toLowerCase()
    .replace(/&/g, "and")
    .replace(/[^a-z]+/g, "_")
    .replace(/^_|_$/g, "");

const names = new Intl.DisplayNames("en", { type: "region" });
// A land that is gone takes its successor's name: without this test the Soviet flag stands for Russia.
const exists = (code) => Intl.getCanonicalLocales(`und-${code}`)[0] === `und-${code.toUpperCase()}`;
/**
 * Only files with a two-letter code get a name here: fr.svg becomes france: "fr". Longer ones such
 * as gb-eng.svg can be reached only through `others`.
 */
const codes = Object.fromEntries(
  readdirSync(folder)
    .filter((file) => /^[a-z]{2}\.svg$/.test(file))
    .map((file) => file.slice(0, 2))
    .filter(exists)
    .map((code) => [plain(names.of(code.toUpperCase())), code]),
);

/** Names that differ from the common ones, and lands within others. */
const others = {
  east_timor: "tl",
  rapa_nui: "easter_island",
  abkhazia: "ge-ab",
  azores_islands: "pt-20",
  balearic_islands: "es-ib",
  basque_country: "es-pv",
  bonaire: "bq-bo",
  british_columbia: "ca-bc",
  ceuta: "es-ce",
  cocos_island: "cc",
  corsica: "fr-20r",
  czech_republic: "cz",
  democratic_republic_of_congo: "cd",
  england: "gb-eng",
  galapagos_islands: "ec-w",
  hawaii: "us-hi",
  hong_kong: "hk",
  ivory_coast: "ci",
  macao: "mo",
  madeira: "pt-30",
  marshall_island: "mh",
  melilla: "es-ml",
  myanmar: "mm",
  northern_cyprus: "northern_cyprus",
  northern_marianas_islands: "mp",
  orkney_islands: "gb-ork",
  ossetia: "south_ossetia",
  palestine: "ps",
  republic_of_macedonia: "mk",
  republic_of_the_congo: "cg",
  saba_island: "bq-sa",
  sahrawi_arab_democratic_republic: "eh",
  sao_tome_and_prince: "st",
  sardinia: "it-88",
  scotland: "gb-sct",
  sint_eustatius: "bq-se",
  somaliland: "somaliland",
  st_barts: "bl",
  st_vincent_and_the_grenadines: "vc",
  swaziland: "sz",
  tibet: "cn-xz",
  transnistria: "transnistria",
  turkey: "tr",
  turks_and_caicos: "tc",
  virgin_islands: "vi",
  wales: "gb-wls",
};

// The one flag that the set lacks.
const nato = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><path d="M0 0h512v512H0z" fill="#0A4595"/><path d="M256 40v90M256 382v90M40 256h90M382 256h90" stroke="#FFFFFF" stroke-width="10"/><circle cx="256" cy="256" r="118" fill="none" stroke="#FFFFFF" stroke-width="12"/><path d="M256 130l30 96 96 30-96 30-30 96-30-96-96-30 96-30z" fill="#FFFFFF"/><path d="M256 130v126l30-30zM382 256H256l30 30zM256 382V256l-30 30zM130 256h126l-30-30z" fill="#8FB4E0"/></svg>`;

/**
 * Gives the flag's SVG text, or undefined for a key that neither table knows. The set draws its
 * flags under a round mask. Both the mask and the attribute that refers to it are taken out, which
 * leaves the full square. Each replacement touches the first match only, and the mask has to stand
 * on one line, since the dot does not match a line break.
 */
export function flag(key) {
  if (key === "nato") return nato;
  // `others` goes first, so an entry there wins over a name worked out from a code.
  const code = others[key] ?? codes[key];
  const file = code && join(folder, `${code}.svg`);
  return (
    file &&
    readFileSync(file, "utf8")
      .replace(/<mask .*?<\/mask>/, "")
      .replace(/ mask="[^"]*"/, "")
  );
}
