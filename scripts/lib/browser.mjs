/*
 * Answers the path of a Chromium-family browser, installing one only if none is found, the process
 * runs as root and apt-get exists. Each call searches afresh, so a browser that was just installed
 * is found by searching again.
 */
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { run } from "./project.mjs";

const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome", "microsoft-edge"];
const elsewhere = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
  "C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe",
];

/** The browser named by BROWSER_PATH, or the first Chromium of this machine. */
export function findBrowser() {
  // Each folder is tried with every name before the next folder, so the order of PATH outranks the
  // order of `names`.
  const onPath = (process.env.PATH ?? "").split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)));
  // An empty BROWSER_PATH counts as unset.
  return process.env.BROWSER_PATH || [...onPath, ...elsewhere].find(existsSync);
}

/** Like `findBrowser`, but installs one where that needs no question: as root on a Debian system. */
export async function getBrowser() {
  const found = findBrowser();
  if (found) return found;
  // Windows has no `getuid`; there the comparison fails and the error below is thrown.
  if (process.getuid?.() === 0 && existsSync("/usr/bin/apt-get")) {
    console.log("Installing Chromium …");
    const env = { DEBIAN_FRONTEND: "noninteractive" };
    await run("apt-get", ["update"], { quiet: true });
    const { output } = await run("apt-get", ["install", "-y", "chromium"], { quiet: true, env });
    if (!findBrowser()) throw new Error(`Chromium could not be installed.\n${output}`);
    return findBrowser();
  }
  throw new Error("The journeys need Chromium or Chrome: install one, or name it in BROWSER_PATH.");
}
