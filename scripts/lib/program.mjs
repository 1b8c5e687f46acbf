import { rm } from "node:fs/promises";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { build } from "rolldown";
import { root } from "./project.mjs";

/** Loads a TypeScript file of this project, which Node 20 cannot read itself: the file and its imports become one script. */
export async function program(entry) {
  const file = join(root, "node_modules/.cache/tazmi", `${entry.replace(/\W/g, "-")}-${process.pid}.mjs`);
  await build({
    input: join(root, entry),
    platform: "node",
    external: (id) => /^[^./~]/.test(id),
    resolve: { alias: { "~": join(root, "src") } },
    transform: { define: { __DEV__: "true" } },
    output: { file, format: "esm", sourcemap: "inline", codeSplitting: false },
    logLevel: "warn",
  });
  process.setSourceMapsEnabled(true);
  try {
    return await import(pathToFileURL(file).href);
  } finally {
    await rm(file);
  }
}
