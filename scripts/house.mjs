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

const files = readdirSync(join(root, "src"), { recursive: true })
  .map((file) => file.replaceAll(sep, "/"))
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|\.d\.ts$/.test(file));

const complaints = files.flatMap((file) =>
  importsOf(readFileSync(join(root, "src", file), "utf8")).flatMap(({ name, line }) => {
    const complaint = complain(file, name);
    return complaint ? [`src/${file}:${line} ${complaint}`] : [];
  }),
);
// These pages lead newcomers by the names of files and folders, each from its own folder.
for (const page of ["README.md", "src/README.md", "sandbox/README.md"])
  for (const [, path] of readFileSync(join(root, page), "utf8").matchAll(/`([\w./-]+\/[\w./-]*)`/g))
    if (![root, join(root, dirname(page))].some((folder) => existsSync(join(folder, path))) && !isInSource(path))
      complaints.push(`${page}: no ${path}`);
if (complaints.length) {
  console.error(complaints.join("\n"));
  process.exit(1);
}

function isInSource(path) {
  const name = path.replace(/^src\//, "");
  return files.some((file) => file.includes(name));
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
