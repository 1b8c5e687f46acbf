import { spawn } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

// Everything that runs before the packages are there keeps to Node's own modules.

export const root = fileURLToPath(new URL("../..", import.meta.url));

/**
 * Runs a command, for so many minutes at most, or until a promise is settled. Its output is shown or, with `quiet`, only
 * answered.
 */
export const run = (command, args, { env = process.env, quiet = false, cwd = root, minutes, until } = {}) =>
  new Promise((done) => {
    // A group of processes ends as one, and hard: those that hang hear neither a word nor that their parent has gone.
    const isGroup = Boolean(minutes) && process.platform !== "win32";
    const child = spawn(command, args, {
      detached: isGroup,
      cwd,
      env,
      stdio: quiet ? ["ignore", "pipe", "pipe"] : "inherit",
      shell: process.platform === "win32",
    });
    let isOver = false;
    const stop = () => !isOver && (isGroup ? process.kill(-child.pid, "SIGKILL") : child.kill());
    process.once("exit", stop);
    until?.then(stop, stop);
    let output = "";
    const giveUp = () => {
      output += `\nNot done after ${minutes} minutes.`;
      stop();
    };
    const limit = minutes && setTimeout(giveUp, minutes * 60_000);
    child.stdout?.on("data", (text) => {
      output += text;
    });
    child.stderr?.on("data", (text) => {
      output += text;
    });
    child.on("error", (error) => done({ ok: false, output: error.message }));
    child.on("close", (code) => {
      isOver = true;
      process.off("exit", stop);
      clearTimeout(limit);
      done({ ok: code === 0, output });
    });
  });

/** A program that a package brought along. */
export const tool = (name, args, options) => run(join(root, "node_modules/.bin", name), args, options);

const packagesIn = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, "utf8")).packages : {});

/** Compares versions, not file times: those change with every checkout. */
function isInstalled() {
  const installed = packagesIn(join(root, "node_modules/.package-lock.json"));
  return Object.entries(packagesIn(join(root, "package-lock.json"))).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  );
}

export async function install() {
  if (isInstalled()) return;
  console.log("Installing packages …");
  const { ok, output } = await run("npm", ["ci", "--ignore-scripts"], { quiet: true });
  if (!ok) throw new Error(`The packages could not be installed.\n${output}`);
}

/** Runs a script. What stops it is told in words, without the script's own insides. */
export async function orExplain(script) {
  // Stopped from outside it ends in the ordinary way, and what it has started ends with it.
  for (const signal of ["SIGHUP", "SIGINT", "SIGTERM"]) process.once(signal, () => process.exit(1));
  try {
    await script();
  } catch (error) {
    const taken = `Port ${error.port} is taken: is the app running already? PORT moves the app, EXPO_PUBLIC_SANDBOX_URL the sandbox.`;
    console.error(`\n${error.code === "EADDRINUSE" ? taken : error.message}`);
    process.exit(1);
  }
}
