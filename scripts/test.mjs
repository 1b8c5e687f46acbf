import { existsSync } from "node:fs";
import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { getBrowser } from "./lib/browser.mjs";
import { build, journeyEnvironment } from "./lib/build.mjs";
import { install, orExplain, run, tool } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";

// Every check, one line each: `npm test`. Some of them: `npm test types units`.

const folder = await mkdtemp(join(tmpdir(), "tazmi-test-"));
const app = join(folder, "app");
const quiet = { quiet: true };
let passed = 0;
let failed = 0;

const checks = {
  "format and lint": async () => {
    await mustPass(tool("biome", ["check", ".", "--error-on-warnings"], quiet));
    await mustPass(run(process.execPath, ["scripts/house.mjs"], quiet));
  },

  types: () => mustPass(tool("tsc", ["--noEmit"], quiet)),

  units: async () => {
    const file = join(folder, "units.json");
    const result = await tool("vitest", ["run", "--reporter=dot", "--reporter=json", `--outputFile=${file}`], quiet);
    const { numPassedTests, numFailedTests } = await countsIn(file, result);
    return tell(numPassedTests, numFailedTests, result);
  },

  build: async () => {
    await build("web", app, journeyEnvironment());
    const { program } = await import("./lib/program.mjs");
    const { measureSizes } = await program("bench/sizeLimits.ts");
    const { address, stop } = await serve(app);
    const sizes = await measureSizes(address).finally(stop);
    const texts = sizes.map(({ name, size, limit }) => `${name} ${size} of ${limit} kB`);
    if (sizes.some(({ size, limit }) => size > limit)) throw new Error(`Too much JavaScript: ${texts.join(", ")}`);
    return texts.join(", ");
  },

  journeys: async () => {
    if (!existsSync(join(app, "index.html"))) throw new Error("There is no build to walk through.");
    const file = join(folder, "journeys.json");
    const env = { ...process.env, JOURNEY_BUILD: app, PLAYWRIGHT_JSON_OUTPUT_FILE: file };
    const result = await tool("playwright", ["test", "--reporter=dot,json"], { quiet: true, env });
    const { stats } = await countsIn(file, result);
    const remark = tell(stats.expected + stats.flaky, stats.unexpected, result);
    return stats.flaky ? `${remark}, ${stats.flaky} of them at the second try` : remark;
  },
};

async function mustPass(command) {
  const { ok, output } = await command;
  if (!ok) throw new Error(output);
}

/** A runner that fails before its first test leaves no counts. */
async function countsIn(file, { output }) {
  try {
    return JSON.parse(await readFile(file, "utf8"));
  } catch {
    throw new Error(output);
  }
}

function tell(good, bad, { ok, output }) {
  passed += good;
  failed += bad;
  if (!ok) throw new Error(output);
  return `${good} passed`;
}

await orExplain(async () => {
  await install();
  process.env.BROWSER_PATH = await getBrowser();
  const wanted = process.argv.slice(2);
  for (const [name, check] of Object.entries(checks)) {
    if (wanted.length && !wanted.includes(name)) continue;
    const start = Date.now();
    const end = () => `(${((Date.now() - start) / 1000).toFixed(1)} s)`;
    try {
      const remark = await check();
      console.log(`✓ ${name}${remark ? `: ${remark}` : ""} ${end()}`);
    } catch (error) {
      console.log(`✗ ${name} ${end()}\n\n${error.message.trimEnd()}\n`);
      process.exitCode = 1;
    }
  }
  console.log(`${passed} passed, ${failed} failed`);
});
await rm(folder, { recursive: true });
