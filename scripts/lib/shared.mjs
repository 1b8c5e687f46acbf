import { createHash } from "node:crypto";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runInNewContext } from "node:vm";

const code = "_expo/static/js/web";

/** The modules of a built file: what each is made of, and which others it needs as soon as it runs. */
function readModules(file) {
  const modules = new Map();
  const define = (factory, id, dependencies) => {
    const { paths = {}, ...needed } = dependencies;
    const now = Object.values(needed).filter((other) => !(other in paths));
    modules.set(id, { now, text: `__d(${factory},${id},${JSON.stringify(dependencies)});` });
  };
  runInNewContext(readFileSync(file, "utf8"), { __d: define });
  return modules;
}

/**
 * The bundler puts everything that any two parts of the app share into one file. Only some of it is needed before the
 * first screen: this makes two files of it, and answers their names.
 */
export function splitShared(folder) {
  const names = readdirSync(join(folder, code)).filter((name) => name.endsWith(".js"));
  const find = (start) => names.find((name) => name.startsWith(start));
  const shared = readModules(join(folder, code, find("__common-")));
  const main = readModules(join(folder, code, find("Main-")));

  const first = new Set();
  const take = (id) => {
    if (first.has(id) || !shared.has(id)) return;
    first.add(id);
    shared.get(id).now.forEach(take);
  };
  for (const { now } of main.values()) now.forEach(take);

  const write = (name, isWanted) => {
    const text = [...shared]
      .filter(([id]) => isWanted(id))
      .map(([, module]) => module.text)
      .join("\n");
    const file = `${code}/${name}-${createHash("md5").update(text).digest("hex")}.js`;
    writeFileSync(join(folder, file), text);
    return `/${file}`;
  };
  return { first: write("shared", (id) => first.has(id)), later: write("later", (id) => !first.has(id)) };
}
