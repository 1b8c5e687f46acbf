import { mkdir, mkdtemp, rm, symlink, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { getBrowser } from "./lib/browser.mjs";
import { build, compile, journeyEnvironment } from "./lib/build.mjs";
import { install, orExplain, root } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";

// Measures on this machine, printed as ratios within one run: seconds would say more about the machine than the app.

const folder = await mkdtemp(join(tmpdir(), "tazmi-bench-"));
const servers = [];

async function open(built) {
  const server = await serve(built);
  servers.push(server);
  return server.address;
}

/** A page of bench/pages is an app of its own, made of the same packages and sources. */
async function buildPage(name) {
  const project = join(folder, name);
  await mkdir(project);
  for (const part of ["node_modules", "src", "bench", "app.json", "package.json", "tsconfig.json"])
    await symlink(join(root, part), join(project, part));
  await writeFile(join(project, "index.ts"), `import "./bench/pages/${name}";\n`);
  await compile(project, "web", join(project, "built"), journeyEnvironment());
  return open(join(project, "built"));
}

await orExplain(async () => {
  await install();
  process.env.BROWSER_PATH = await getBrowser();
  const { program } = await import("./lib/program.mjs");
  const { measure } = await program("bench/measures.ts");

  await build("web", join(folder, "app"), journeyEnvironment());
  const pages = { app: await open(join(folder, "app")) };
  for (const name of ["word", "rows", "saving", "refresh", "keys"]) pages[name] = await buildPage(name);
  for (const [name, figure] of await measure(pages)) console.log(`${name.padEnd(52)} ${figure}`);
}).finally(() => {
  for (const server of servers) server.stop();
  return rm(folder, { recursive: true });
});
