import { mkdtemp, readdir, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "./lib/build.mjs";
import { install, orExplain } from "./lib/project.mjs";
import { tryNativeProjects } from "./lib/tryNativeProjects.mjs";
import { startOnPretendPhone } from "./phone/start.mjs";

async function codeIn(folder) {
  const [file] = (await readdir(folder, { recursive: true })).filter((name) => name.endsWith(".js"));
  return readFile(join(folder, file), "utf8");
}

/** The phones' own form of the code runs nowhere else, so this builds the plain one. */
async function buildAndStart(platform, folder, env = process.env) {
  await build(platform, folder, env, ["--no-bytecode"]);
  await startOnPretendPhone(await codeIn(folder), "Get started");
}

// Shows that the app compiles for both phones and starts. Installing it on one takes the phone makers' own tools.
await orExplain(async () => {
  await install();
  const folder = await mkdtemp(join(tmpdir(), "tazmi-phones-"));
  try {
    await tryNativeProjects(join(folder, "native"));
    console.log("✓ native projects");
    for (const platform of ["android", "ios"]) {
      await build(platform, join(folder, platform));
      console.log(`✓ ${platform} compiles`);
      await buildAndStart(platform, join(folder, `${platform}-plain`));
      console.log(`✓ ${platform} starts`);
    }
    await buildAndStart("android", join(folder, "without-bundler"), { ...process.env, PLAIN_BUNDLES: "1" });
    console.log("✓ android starts with PLAIN_BUNDLES");
  } finally {
    await rm(folder, { recursive: true });
  }
});
