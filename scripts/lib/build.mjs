import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { copyFile, mkdir, readFile, symlink, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { splitShared } from "../bundler/splitShared.mjs";
import { withPolicy } from "./contentPolicy.mjs";
import { root, tool } from "./project.mjs";

const isSetting = ([name]) => name.startsWith("EXPO_PUBLIC_");

/** What the journeys drive: the same app, pointed to the sandbox whatever this machine's settings say. */
export const journeyEnvironment = () => ({
  ...Object.fromEntries(Object.entries(process.env).filter((entry) => !isSetting(entry))),
  EXPO_NO_DOTENV: "1",
  EXPO_PUBLIC_JOURNEY: "1",
});

/** Compiles the app for "web", "android" or "ios" into a folder. */
export async function build(platform, folder, env = process.env, options = []) {
  await compile(root, platform, folder, env, options);
  if (platform === "web") await finishPages(folder, env);
}

/** The same for any project that this one's bundler can read. */
export async function compile(project, platform, folder, env = process.env, options = []) {
  const cache = cacheFolder(env);
  await mkdir(cache, { recursive: true });
  const result = await tool("expo", ["export", "--platform", platform, "--output-dir", folder, ...options], {
    cwd: project,
    quiet: true,
    env: { ...env, EXPO_OFFLINE: "1", EXPO_NO_TELEMETRY: "1", CI: "1", TMPDIR: cache, TEMP: cache, TMP: cache },
  });
  if (!result.ok) throw new Error(`The app does not compile for ${platform}.\n${result.output}`);
}

/** Makes a folder a project of its own, of the same packages and sources. */
export async function linkProject(folder) {
  for (const part of ["node_modules", "src", "bench", "scripts", "plugins", "app.json", "tsconfig.json"])
    await symlink(join(root, part), join(folder, part));
  // As links they would lead back to the app, and whoever changes them would change it.
  for (const part of ["metro.config.js", "package.json"]) await copyFile(join(root, part), join(folder, part));
}

/** The bundler's cache holds compiled files with the settings written into them, so each set of settings has its own. */
function cacheFolder(env) {
  const files = env.EXPO_NO_DOTENV ? [] : [".env", ".env.local", ".env.production", ".env.production.local"];
  const texts = files.map((name) => join(root, name)).filter(existsSync);
  const settings = [
    root,
    Object.entries(env).filter(isSetting).sort(),
    texts.map((file) => readFileSync(file, "utf8")),
  ];
  const name = createHash("sha256").update(JSON.stringify(settings)).digest("hex").slice(0, 16);
  return join(tmpdir(), `tazmi-build-${name}`);
}

async function finishPages(folder, { PLAIN_BUNDLES }) {
  const change = async (name, work) => {
    const file = join(folder, name);
    await writeFile(file, withPolicy(work(await readFile(file, "utf8"))));
  };
  const picture = findOpeningPicture(folder);
  const cut = PLAIN_BUNDLES ? (page) => page : withLateScripts(splitShared(folder));
  await change("index.html", (page) => withOpeningPicture(cut(page), picture));
  await change("phone.html", (page) => page);
}

function findOpeningPicture(folder) {
  const path = "assets/src/assets/images/logo";
  return `/${path}/${readdirSync(join(folder, path)).find((name) => name.startsWith("opening."))}`;
}

/** The app's first picture needs no code at all: the page shows it, and the app takes it over. */
const withOpeningPicture = (page, picture) =>
  page.replace('<div id="root">', `$&<img src="${picture}" alt="" width="200" height="200" style="margin: auto" />`);

/** The opening picture needs no shared code: the browser fetches it ahead, and `loadShared` runs it in its turn. */
const withLateScripts = (shared) => (page) =>
  page.replace(
    /<script src="[^"]*\/__common-[^"]*" defer><\/script>/,
    `<link id="shared" rel="preload" as="script" href="${shared}">`,
  );
