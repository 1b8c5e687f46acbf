import { createHash } from "node:crypto";
import { readdirSync, readFileSync, unlinkSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runInNewContext } from "node:vm";

// The bundler puts every module that two parts of the app share into one file and loads it at the start, together with
// whatever some later part fetches by `import()`. Here that file is cut into pieces, and each part brings its own.

const code = "/_expo/static/js/web";

/** A file of its own is worth the request only from some size on. */
const smallest = 2500;

/** The modules of a built file: their text, what they need to run, and what they fetch when it is wanted. */
function readModules(text) {
  const modules = new Map();
  const define = (factory, id, dependencies) => {
    const fetched = [...String(factory).matchAll(/\(([\w$]+)\[(\d+)\],\1\.paths\)/g)].map((match) => match[2]);
    const needed = Object.entries(dependencies).filter(([index]) => index !== "paths");
    modules.set(id, {
      text: `__d(${factory},${id},${JSON.stringify(dependencies)});\n`,
      now: needed.filter(([index]) => !fetched.includes(index)).map(([, other]) => other),
      later: fetched.map((index) => dependencies[index]),
    });
  };
  runInNewContext(text, { __d: define, __r: () => {} });
  return modules;
}

/** Cuts the shared file up and answers the name of the piece that the first screen needs. */
export function splitShared(folder) {
  const read = (name) => readFileSync(join(folder, code, name), "utf8");
  const names = readdirSync(join(folder, code)).filter((name) => name.endsWith(".js"));
  const all = names.find((name) => name.startsWith("__common-"));
  const shared = readModules(read(all));

  // Who needs a module: a part, named by its file, or somebody's `import()` of a shared module, named by its number.
  const users = new Map([...shared.keys()].map((id) => [id, new Set()]));
  const take = (user) => (id) => {
    if (!shared.has(id) || users.get(id).has(user)) return;
    users.get(id).add(user);
    shared.get(id).now.forEach(take(user));
  };
  // Workers and the bundler's own runtime do not begin like this.
  const parts = names.filter((name) => name !== all && read(name).startsWith("__d("));
  const modules = [...shared.values()];
  for (const part of parts) {
    const own = [...readModules(read(part)).values()];
    modules.push(...own);
    own.flatMap(({ now }) => now).forEach(take(`${code}/${part}`));
  }
  const fetched = new Set(modules.flatMap(({ later }) => later).filter((id) => shared.has(id)));
  for (const id of fetched) take(id)(id);

  // Modules with the same users stay together.
  const pieces = new Map();
  const add = (key, ids) => pieces.set(key, [...(pieces.get(key) ?? []), ...ids]);
  for (const [id, wantedBy] of users) {
    const isFirst = [...wantedBy].some((user) => String(user).startsWith(`${code}/Main-`));
    add(isFirst ? "first" : [...wantedBy].join(), [id]);
  }
  const textOf = (ids) => ids.map((id) => shared.get(id).text).join("");
  for (const [key, ids] of [...pieces]) {
    if (key === "first" || textOf(ids).length >= smallest) continue;
    pieces.delete(key);
    add("small", ids);
  }

  const write = (text) => {
    const path = `${code}/shared-${createHash("md5").update(text).digest("hex")}.js`;
    writeFileSync(join(folder, path), text);
    return path;
  };
  const { first, ...others } = Object.fromEntries(pieces);
  const needs = {};
  for (const ids of Object.values(others)) {
    const path = write(textOf(ids));
    for (const user of new Set(ids.flatMap((id) => [...users.get(id)]))) needs[user] = [...(needs[user] ?? []), path];
  }
  unlinkSync(join(folder, code, all));
  return write(`${prelude(needs, [...fetched])}\n${textOf(first)}`);
}

/** Runs before all shared code: tells `loadShared` what belongs to whom, and every `import()` that it has to wait. */
const prelude = (needs, fetched) => `globalThis.__needs=${JSON.stringify(needs)};
(()=>{const define=__d,fetched=${JSON.stringify(Object.fromEntries(fetched.map((id) => [id, String(id)])))};
__d=(factory,id,needed)=>define(factory,id,needed.paths?{...needed,paths:{...fetched,...needed.paths}}:needed)})();`;
