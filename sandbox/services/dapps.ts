import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { PAGE_SCRIPT } from "~/features/browser/pageScript";
import { frameChannel } from "../pages/channel";

/**
 * Each has a host of its own, http://<name>.localhost, as sites in the world have: what one of them may do says nothing about
 * the others.
 */
const folders: Record<string, string> = {
  game: "sandbox/dapps/game",
  lemonade: "sandbox/dapps/lemonade",
  // Somebody else's, with a button for everything. It looks for wallets by a name that is not ours.
  "test-dapp": "node_modules/@metamask/test-dapp/dist",
};
const more: Record<string, string> = { "test-dapp": "ethereum.isMetaMask = true;" };

const types: Record<string, string> = {
  css: "text/css",
  html: "text/html; charset=utf-8",
  js: "text/javascript",
  json: "application/json",
  svg: "image/svg+xml",
};

/** A page with the wallet in it: a browser lets nobody else put that there. */
export const withWallet = (page: string, extra = "") =>
  page.replace("<head>", () => `<head><script>${frameChannel}\n${PAGE_SCRIPT}\n${extra}</script>`);

/** Scripts that import packages. A browser cannot find those, so they are put together when somebody first asks. */
const bundles = new Map<string, Promise<string>>();
const needsBundle = (path: string) => path === join(folders.lemonade as string, "walletconnect.js");

async function bundle(input: string) {
  const { build } = await import("rolldown");
  const output = { format: "esm", codeSplitting: false, minify: true } as const;
  const { output: files } = await build({ input, platform: "browser", output, write: false });
  return files[0].code;
}

async function readFileOf(folder: string, file: string) {
  const path = join(folder, file);
  if (!needsBundle(path)) return readFile(join(process.cwd(), path));
  const made = bundles.get(path) ?? bundle(join(process.cwd(), path));
  bundles.set(path, made);
  return made;
}

/** The dapp at a host, or nothing where the host is none of theirs. */
export async function dapps({ url }: Request): Promise<Response | undefined> {
  const { hostname, pathname } = new URL(url);
  const name = /^([\w-]+)\.localhost$/.exec(hostname)?.[1];
  if (!name) return undefined;
  const folder = Object.hasOwn(folders, name) ? folders[name] : undefined;
  const file = /^\/([\w.-]+)$/.exec(pathname)?.[1] ?? (pathname === "/" ? "index.html" : "");
  const type = types[file.replace(/.*\./, "")];
  const body = folder && type && (await readFileOf(folder, file).catch(() => undefined));
  if (!body) return new Response("Not found", { status: 404 });
  const content = file.endsWith(".html") ? withWallet(String(body), more[name]) : body;
  return new Response(content, { headers: { "Content-Type": type } });
}
