import { existsSync, readdirSync, readFileSync } from "node:fs";
import { dirname, join, posix, sep } from "node:path";
import { root } from "./lib/project.mjs";

// The house has floors, and imports go down: a file may use its own floor and those below it.
const floors = [
  /^app\b/,
  /^navigation\b/,
  /^screens\b/,
  /^features\b/,
  /^components\b/,
  /^store\/\w+\/.*workflow/i,
  /^wallet\b/,
  /^chains\/(?!catalogue)/,
  /^(keys|payments)\b/,
  /^services\b/,
  /^store\b/,
  /^(chains\/catalogue|i18n|data)\b/,
  /^platform\b/,
  /./, // core, and files without code
];

// What a package draws is wrapped in components/, or frames the whole app in navigation/. What it does with the device
// has a phone side and a browser side in platform/, and nobody else notices which of the two is running.
const drawing =
  /^(@shopify\/|lottie-|expo-(camera|font|image|navigation-bar)$|react-native-(gesture|qrcode|safe|screens|svg|web))/;
const device = /^(expo$|expo-|react-native-|@react-native-|idb-keyval)/;

const texts = new Map(
  ["src", "sandbox", "e2e", "bench", "scripts", "plugins"]
    .flatMap((folder) => readdirSync(join(root, folder), { recursive: true }).map((file) => join(folder, file)))
    .map((file) => file.replaceAll(sep, "/"))
    .filter((file) => /\.(tsx?|m?js|java)$/.test(file) && !file.includes("/node_modules/"))
    .concat("app.json", "package.json", ".env.example")
    .map((file) => [file, readFileSync(join(root, file), "utf8")]),
);
const complaints = [];

for (const [path, text] of texts) {
  if (!path.startsWith("src/") || /\.test\.|\.d\.ts$/.test(path)) continue;
  for (const { name, line } of importsOf(text)) {
    const complaint = complain(path.slice("src/".length), name);
    if (complaint) complaints.push(`${path}:${line} ${complaint}`);
  }
}

// Comments and pages lead newcomers by names, so whatever they name has to be there.
const COMMENT = /\/\*[\s\S]*?\*\/|(?<!:)\/\/.*/g;
const paths = [...texts.keys()].map((path) => `/${path}`);
for (const [path, text] of texts)
  for (const [name] of `${text.match(COMMENT)}`.matchAll(/(?<![\w./-])\w[\w./-]*\.(tsx?|mjs)\b/g))
    if (!paths.some((known) => known.endsWith(`/${name}`))) complaints.push(`${path}: no ${name}`);

const code = [...texts].map(([path, text]) => ({ path, words: new Set(text.replace(COMMENT, "").match(/\w+/g)) }));
const allWords = new Set(code.flatMap(({ words }) => [...words]));
for (const page of ["README.md", "src/README.md", "sandbox/README.md"]) checkNames(page);

if (complaints.length) {
  console.error(complaints.join("\n"));
  process.exit(1);
}

/**
 * Looks for all that a page has in backticks. A file without a path lies beside the last one that was named. Any other name
 * stands somewhere in the code, and one that is said to be "in" a file or folder stands there.
 */
function checkNames(page) {
  const text = readFileSync(join(root, page), "utf8").replace(/```[\s\S]*?```/g, "");
  let last = "";
  let wanted = "";
  for (const [, name, isInNext] of text.matchAll(/`([^`\s]+)`( in (?=`))?/g)) {
    const isPath = /^[\w.-]+\/|\.(tsx?|m?js|json|java|example)$/.test(name);
    const places = [dirname(page), "src", "", last].map((folder) => posix.join(folder, name));
    const found = isPath && places.find((place) => existsSync(join(root, place)));
    const isThere = ({ path, words }) => path.startsWith(found) && words.has(wanted);
    if (isPath ? !found : !name.match(/\w+/g)?.every((word) => allWords.has(word)))
      complaints.push(`${page}: no ${name}`);
    else if (found && wanted && !code.some(isThere)) complaints.push(`${page}: no ${wanted} in ${name}`);
    if (found) last = posix.dirname(`${found}.`);
    wanted = isInNext && !isPath ? name : "";
  }
}

function importsOf(text) {
  return [...text.matchAll(/(?:\bfrom\s*|\bimport\s*\(?\s*|\brequire\(\s*)"([^"]+)"/g)].map(({ 1: name, index }) => ({
    name,
    line: text.slice(0, index).split("\n").length,
  }));
}

function complain(file, name) {
  if (/^[.~]/.test(name)) {
    const target = name.startsWith("~/") ? name.slice(2) : posix.join(dirname(file), name);
    const floor = (path) => floors.findIndex((room) => room.test(path));
    if (floor(target) < floor(file)) return `reaches up to ${target}`;
    const screens = [file, target].map((path) => /^screens\/\w+/.exec(path)?.[0]);
    return (
      screens.every(Boolean) && screens[0] !== screens[1] && `uses ${target}: what they share goes to src/features`
    );
  }
  if (file.startsWith("platform/")) return false;
  if (drawing.test(name))
    return !/^(components|navigation)\//.test(file) && `uses ${name}, which belongs to src/components`;
  return device.test(name) && `uses ${name}, which belongs to src/platform`;
}
