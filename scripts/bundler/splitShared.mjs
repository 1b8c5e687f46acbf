import { createHash } from "node:crypto";
import { readdirSync, readFileSync, unlinkSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runInNewContext } from "node:vm";

// The bundler puts every module that two parts of the app share into one file and loads it at the start. Here that file
// is cut into pieces, and each part brings those that it needs. The first screen's own part and piece become one file.

const code = "/_expo/static/js/web";

/** A file of its own is worth the request only from some size on. */
const smallest = 2500;

/** The modules of a built file: the text of each, the others that it imports, and those that it asks for by `import()`. */
function readModules(text) {
  const modules = new Map();
  const define = (factory, id, { paths = {}, ...needed }) => {
    const text = `__d(${factory},${id},${JSON.stringify({ ...needed, paths })});\n`;
    // An `import()` becomes a call that gets the paths, too: `load(needed[3],needed.paths)`.
    const asked = new Set([...text.matchAll(/\[(\d+)\],\s*\w+\.paths\b/g)].map(([, index]) => index));
    const pick = (isAsked) => Object.keys(needed).flatMap((i) => (asked.has(i) === isAsked ? needed[i] : []));
    modules.set(id, { text, now: pick(false), later: pick(true) });
  };
  runInNewContext(text, { __d: define, __r: () => {} });
  return modules;
}

/** Cuts the shared file up and answers the name of the file that the first screen needs. */
export function splitShared(folder) {
  const read = (name) => readFileSync(join(folder, code, name), "utf8");
  const names = readdirSync(join(folder, code)).filter((name) => name.endsWith(".js"));
  const all = names.find((name) => name.startsWith("__common-"));
  const shared = readModules(read(all));

  const users = new Map([...shared.keys()].map((id) => [id, new Set()]));
  const take = (part) => (id) => {
    if (!shared.has(id) || users.get(id).has(part)) return;
    users.get(id).add(part);
    shared.get(id).now.forEach(take(part));
  };
  // Workers and the bundler's own runtime do not begin like this.
  const parts = names.filter((name) => name !== all && read(name).startsWith("__d("));
  const main = parts.find((part) => part.startsWith("Main-"));
  const modules = parts.flatMap((part) => [...readModules(read(part)).values()].map((module) => ({ part, ...module })));
  for (const { part, now } of modules) now.forEach(take(part));
  // What some modules import and others ask for has no file of its own: it is a part by its number.
  const asked = new Set([...modules, ...shared.values()].flatMap(({ later }) => later));
  const numbers = [...asked].filter((id) => shared.has(id) && !users.get(id).has(main));
  for (const id of numbers) take(id)(id);

  // Modules with the same users stay together.
  const pieces = new Map();
  for (const [id, wantedBy] of users) {
    const key = wantedBy.has(main) ? "first" : [...wantedBy].join();
    pieces.set(key, [...(pieces.get(key) ?? []), id]);
  }
  const textOf = (ids) => ids.map((id) => shared.get(id).text).join("");
  // What is too small for a file comes in one with the other small things that a part needs. A module that is there already
  // is not taken twice.
  const small = new Map([...parts, ...numbers].map((part) => [part, ""]));
  for (const [key, ids] of [...pieces]) {
    const text = textOf(ids);
    if (key === "first" || text.length >= smallest) continue;
    pieces.delete(key);
    for (const part of users.get(ids[0])) small.set(part, small.get(part) + text);
  }

  const write = (text) => {
    const path = `${code}/shared-${createHash("md5").update(text).digest("hex")}.js`;
    writeFileSync(join(folder, path), text);
    return path;
  };
  const { first, ...others } = Object.fromEntries(pieces);
  small.delete(main);
  const needsOf = new Map([...small].map(([part, text]) => [part, text ? [write(text)] : []]));
  for (const ids of Object.values(others)) {
    const path = write(textOf(ids));
    for (const part of users.get(ids[0])) needsOf.get(part).push(path);
  }
  const addressOf = (part) => (numbers.includes(part) ? part : `${code}/${part}`);
  const needs = Object.fromEntries([...needsOf].map(([part, paths]) => [addressOf(part), paths]));
  // Most of it runs at once: told so by the first line, a browser compiles it while it arrives, beside the page's own work.
  const hint = "//# allFunctionsCalledOnLoad\n";
  const file = write(`${hint}globalThis.__needs=${JSON.stringify(needs)};\n${textOf(first)}${read(main)}`);
  for (const name of [all, main]) unlinkSync(join(folder, code, name));
  return file;
}
