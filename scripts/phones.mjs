import { mkdtemp, readdir, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "./lib/build.mjs";
import { install, orExplain } from "./lib/project.mjs";
import { startOnPretendPhone } from "./phone/start.mjs";

async function codeIn(folder) {
  const [file] = (await readdir(folder, { recursive: true })).filter((name) => name.endsWith(".js"));
  return readFile(join(folder, file), "utf8");
}

// Shows that the app compiles for both phones and starts. Installing it on one takes the phone makers' own tools.
await orExplain(async () => {
  await install();
  const folder = await mkdtemp(join(tmpdir(), "tazmi-phones-"));
  try {
    for (const platform of ["android", "ios"]) {
      await build(platform, join(folder, platform));
      console.log(`✓ ${platform} compiles`);
      // The phones' own form of the code runs nowhere else.
      const plain = join(folder, `${platform}-plain`);
      await build(platform, plain, process.env, ["--no-bytecode"]);
      await startOnPretendPhone(await codeIn(plain), "Get started");
      console.log(`✓ ${platform} starts`);
    }
  } finally {
    await rm(folder, { recursive: true });
  }
});
