import { createHash } from "node:crypto";
import { readdirSync, readFileSync, unlinkSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runInNewContext } from "node:vm";

// The bundler puts every module that two parts of the app share into one file and loads it at the start. Here that file
// is cut into pieces, and each part brings those that it needs. The first screen's own part and piece become one file.

const code = "/_expo/static/js/web";

/** A file of its own is worth the request only from some size on. */
const smallest = 2500;

/** The modules of a built file: the text of each, and the others that it needs. */
function readModules(text) {
  const modules = new Map();
  const define = (factory, id, { paths = {}, ...needed }) => {
    const dependencies = JSON.stringify({ ...needed, paths });
    // What has a path is a part of its own and comes when it is asked for.
    const now = Object.values(needed).filter((other) => !(other in paths));
    modules.set(id, { text: `__d(${factory},${id},${dependencies});\n`, now });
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
  for (const part of parts) for (const { now } of readModules(read(part)).values()) now.forEach(take(part));
  const main = parts.find((part) => part.startsWith("Main-"));

  // Modules with the same users stay together.
  const pieces = new Map();
  for (const [id, wantedBy] of users) {
    const key = wantedBy.has(main) ? "first" : [...wantedBy].join();
    pieces.set(key, [...(pieces.get(key) ?? []), id]);
  }
  const textOf = (ids) => ids.map((id) => shared.get(id).text).join("");
  // What is too small for a file comes with each of its users. A module that is there already is not taken twice.
  const own = new Map(parts.map((part) => [part, ""]));
  for (const [key, ids] of [...pieces]) {
    const text = textOf(ids);
    if (key === "first" || text.length >= smallest) continue;
    pieces.delete(key);
    for (const part of users.get(ids[0])) own.set(part, own.get(part) + text);
  }
  for (const [part, text] of own) if (text) writeFileSync(join(folder, code, part), text + read(part));

  const write = (text) => {
    const path = `${code}/shared-${createHash("md5").update(text).digest("hex")}.js`;
    writeFileSync(join(folder, path), text);
    return path;
  };
  const { first, ...others } = Object.fromEntries(pieces);
  const needs = Object.fromEntries(parts.filter((part) => part !== main).map((part) => [`${code}/${part}`, []]));
  for (const ids of Object.values(others)) {
    const path = write(textOf(ids));
    for (const part of new Set(ids.flatMap((id) => [...users.get(id)]))) needs[`${code}/${part}`].push(path);
  }
  // Most of it runs at once: told so by the first line, a browser compiles it while it arrives, beside the page's own work.
  const hint = "//# allFunctionsCalledOnLoad\n";
  const file = write(`${hint}globalThis.__needs=${JSON.stringify(needs)};\n${textOf(first)}${read(main)}`);
  for (const name of [all, main]) unlinkSync(join(folder, code, name));
  return file;
}
