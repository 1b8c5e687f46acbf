import { mkdir, mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { getBrowser } from "./lib/browser.mjs";
import { build, compile, journeyEnvironment, linkProject } from "./lib/build.mjs";
import { install, orExplain, root } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";
import { installEngine, prepareStart } from "./phone/engine.mjs";

// Measures on this machine, printed as ratios within one run: seconds would say more about the machine than the app.

const folder = await mkdtemp(join(tmpdir(), "tazmi-bench-"));
const servers = [];

async function open(built) {
  const server = await serve(built);
  servers.push(server);
  return server.address;
}

/** A page of bench/pages is an app of its own, made of the same packages and sources. */
async function compilePage(name, platform = "web", ...rest) {
  const project = join(folder, `${name}-${platform}`);
  await mkdir(project);
  await linkProject(project);
  await writeFile(join(project, "index.ts"), `import "./bench/pages/${name}";\n`);
  await compile(project, platform, join(project, "built"), ...rest);
  return join(project, "built");
}

const buildPage = async (name) => open(await compilePage(name, "web", journeyEnvironment()));

/** The app as people get it: the journeys' build leaves the toolkit's remarks in. */
async function startsOnPhone() {
  await installEngine();
  const { EXPO_PUBLIC_JOURNEY: _, ...environment } = journeyEnvironment();
  const plain = [environment, ["--no-bytecode"]];
  await compile(root, "android", join(folder, "phone"), ...plain);
  return [
    await prepareStart(join(folder, "phone"), "Get started"),
    await prepareStart(await compilePage("word", "android", ...plain), "Wallet"),
  ];
}

await orExplain(async () => {
  await install();
  process.env.BROWSER_PATH = await getBrowser();
  const { program } = await import("./lib/program.mjs");
  const { measure } = await program("bench/measures.ts");

  await build("web", join(folder, "app"), journeyEnvironment());
  const pages = { app: await open(join(folder, "app")) };
  for (const name of ["word", "rows", "saving", "refresh", "keys"]) pages[name] = await buildPage(name);
  for (const [name, figure] of await measure(pages, ...(await startsOnPhone())))
    console.log(`${name.padEnd(52)} ${figure}`);
}).finally(() => {
  for (const server of servers) server.stop();
  return rm(folder, { recursive: true });
});
