import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "./lib/build.mjs";
import { install, orExplain } from "./lib/project.mjs";

// Shows that the app compiles for both phones. Installing it on one takes the phone makers' own tools.
await orExplain(async () => {
  await install();
  const folder = await mkdtemp(join(tmpdir(), "tazmi-phones-"));
  try {
    for (const platform of ["android", "ios"]) {
      await build(platform, join(folder, platform));
      console.log(`✓ ${platform} compiles`);
    }
  } finally {
    await rm(folder, { recursive: true });
  }
});
