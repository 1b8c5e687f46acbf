import { readdirSync, readFileSync } from "node:fs";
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
  /^(wallet|chains\/(?!catalogue))\b/,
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

const files = ["src", "sandbox", "e2e", "bench"].flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true })
    .map((file) => posix.join(folder, file.replaceAll(sep, "/")))
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|\.d\.ts$/.test(file)),
);

const imports = new Map(files.map((file) => [file, importsOf(readFileSync(join(root, file), "utf8"))]));

const complaints = files.flatMap((file) =>
  imports.get(file).flatMap(({ name, line }) => {
    const complaint = file.startsWith("src/") && complain(file.slice(4), name);
    return complaint ? [`${file}:${line} ${complaint}`] : [];
  }),
);
complaints.push(...findCircles().map((circle) => `These files import each other in a circle: ${circle.join(" → ")}`));
if (complaints.length) {
  console.error(complaints.join("\n"));
  process.exit(1);
}

/** The file that an import means, whichever of its two sides that is. */
function findFile(file, name) {
  if (!/^[.~]/.test(name)) return undefined;
  const path = name.startsWith("~/") ? `src/${name.slice(2)}` : posix.join(dirname(file), name);
  const endings = [".ts", ".tsx", "/index.ts", "/index.tsx", ""];
  return endings.map((ending) => path + ending).find((candidate) => imports.has(candidate));
}

/** Circles make it impossible to read, load or test one file without the others. Types and `import()` count. */
function findCircles() {
  const state = new Map();
  const circles = [];
  const visit = (file, path) => {
    state.set(file, "open");
    for (const { name } of imports.get(file)) {
      const target = findFile(file, name);
      if (!target || target === file) continue;
      if (state.get(target) === "open") circles.push([...path.slice(path.indexOf(target)), target]);
      else if (!state.has(target)) visit(target, [...path, target]);
    }
    state.set(file, "done");
  };
  for (const file of files) if (!state.has(file)) visit(file, [file]);
  return circles;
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
