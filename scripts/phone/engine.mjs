import { existsSync } from "node:fs";
import { mkdir, readdir, readFile, writeFile } from "node:fs/promises";
import { createRequire } from "node:module";
import { join } from "node:path";
import { root, run } from "../lib/project.mjs";
import { phoneProgram } from "./start.mjs";

// The phones' engine as npm has it. It is older than the one on phones and weighs 133 MB, so only measurements bring it in.
const home = join(root, "node_modules/.cache/phone-engine");
const name = "hermes-engine-cli";
const folders = { linux: "linux64-bin", darwin: "osx-bin", win32: "win64-bin" };
const engine = join(home, "node_modules", name, folders[process.platform] ?? "", "hermes");

export async function installEngine() {
  if (existsSync(engine) || existsSync(`${engine}.exe`)) return;
  console.log("Installing the phones' engine …");
  await mkdir(home, { recursive: true });
  await writeFile(join(home, "package.json"), "{}");
  await runOrFail("npm", ["install", "--ignore-scripts", "--no-save", `${name}@0.12.0`], { cwd: home });
}

async function runOrFail(...command) {
  const { ok, output } = await run(command[0], command[1], { quiet: true, ...command[2] });
  if (!ok) throw new Error(output);
  return output;
}

const newer = [
  "class-properties",
  "class-static-block",
  "private-methods",
  "private-property-in-object",
  "classes",
  "async-generator-functions",
  "async-to-generator",
  "block-scoping",
  "named-capturing-groups-regex",
  "unicode-regex",
];

/** In the words of the older engine. */
function translate(code) {
  const need = createRequire(import.meta.url);
  const plugins = newer.map((feature) => need(`@babel/plugin-transform-${feature}`));
  const options = { plugins, babelrc: false, configFile: false, compact: true, sourceType: "script" };
  return need("@babel/core").transformSync(code, options).code;
}

/** Prepares a compiled phone app. Each call of the answer starts it anew and gives its milliseconds of work. */
export async function prepareStart(built, expected) {
  const file = (await readdir(built, { recursive: true })).find((path) => path.endsWith(".js"));
  const code = (await readFile(join(built, file), "utf8")).replace(/^\/\/# .*$/gm, "");
  const source = join(built, "start.js");
  await writeFile(source, translate(await phoneProgram(code, expected)));
  await runOrFail(engine, ["-emit-binary", "-O", "-w", `-out=${source}.hbc`, source]);
  const features = ["-Xmicrotask-queue", "-Xes6-promise", "-Xes6-proxy"];
  return async () => {
    const { picture, screen, faults } = JSON.parse(await runOrFail(engine, ["-b", ...features, `${source}.hbc`]));
    if (faults.length || screen === undefined) throw new Error(`The app does not start.\n${faults.join("\n")}`);
    return { picture, screen };
  };
}
