import { existsSync, rmSync } from "node:fs";
import { mkdtemp, readFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { getBrowser } from "./lib/browser.mjs";
import { build, journeyEnvironment } from "./lib/build.mjs";
import { install, orExplain, run, tool } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";
import { tryDevelopment } from "./lib/tryDevelopment.mjs";

// Every check, one line each: `npm test`. Some of them: `npm test types units`. Tests by their file: `npm test units swap`.

const folder = await mkdtemp(join(tmpdir(), "tazmi-test-"));
process.once("exit", () => rmSync(folder, { recursive: true }));
const app = join(folder, "app");
const quiet = { quiet: true };
const words = process.argv.slice(2);
let passed = 0;
let failed = 0;
let secondTries = 0;

const checks = {
  format: async () => {
    await mustPass(tool("biome", ["check", ".", "--error-on-warnings"], quiet));
    await mustPass(run(process.execPath, ["scripts/house.mjs"], quiet));
  },

  types: () => mustPass(tool("tsc", ["--noEmit"], quiet)),

  units: async () => {
    const file = join(folder, "units.json");
    const result = await tool(
      "vitest",
      ["run", "--dir", "src", ...filters, "--reporter=dot", "--reporter=json", `--outputFile=${file}`],
      { quiet: true, minutes: 15 },
    );
    const { numPassedTests, numFailedTests } = await countsIn(file, result);
    return tell(numPassedTests, numFailedTests, result);
  },

  // Every chain of both networks, until a new account has its coins.
  sandbox: () => mustPass(tool("vitest", ["run", "--dir", "sandbox", "--reporter=dot"], { quiet: true, minutes: 15 })),

  build: async () => {
    await build("web", app, journeyEnvironment());
    const { program } = await import("./lib/program.mjs");
    const { measureSizes } = await program("bench/sizeLimits.ts");
    const { address, stop } = await serve(app);
    const sizes = await measureSizes(address).finally(stop);
    const texts = sizes.map(({ name, size, limit }) => `${name} ${size} of ${limit} kB`);
    const isTooMuch = !process.env.PLAIN_BUNDLES && sizes.some(({ size, limit }) => size > limit);
    if (isTooMuch) throw new Error(`Too much JavaScript: ${texts.join(", ")}`);
    return texts.join(", ");
  },

  development: tryDevelopment,

  journeys: async () => {
    const isBuilt = existsSync(join(app, "index.html"));
    if (!isBuilt && isWanted("build")) throw new Error("There is no build to walk through.");
    const file = join(folder, "journeys.json");
    // Alone they build the app themselves.
    const env = { ...process.env, ...(isBuilt && { JOURNEY_BUILD: app }), PLAYWRIGHT_JSON_OUTPUT_FILE: file };
    const result = await tool("playwright", ["test", ...filters, "--reporter=dot,json"], { quiet: true, env });
    const { stats } = await countsIn(file, result);
    secondTries = stats.flaky;
    return tell(stats.expected + stats.flaky, stats.unexpected, result);
  },
};

const names = Object.keys(checks);
const wanted = words.filter((word) => names.includes(word));
const filters = words.filter((word) => !names.includes(word));
const isWanted = (name) => !words.length || wanted.includes(name);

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
  if (filters.length && !isWanted("units") && !isWanted("journeys"))
    throw new Error(
      `No check is called "${filters[0]}". There are ${names.join(", ")}. To choose tests by their file: npm test units ${filters[0]}`,
    );
  await install();
  process.env.BROWSER_PATH = await getBrowser();
  for (const [name, check] of Object.entries(checks)) {
    if (!isWanted(name)) continue;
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
  console.log(`${passed} passed, ${failed} failed${secondTries ? `, ${secondTries} needed a second try` : ""}`);
});
