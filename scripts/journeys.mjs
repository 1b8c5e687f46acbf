import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build, journeyEnvironment } from "./lib/build.mjs";
import { program } from "./lib/program.mjs";
import { orExplain } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";

// The world that the journeys walk through, on free ports, so that several runs fit on one machine. The runner starts it
// and reads the line at the end. JOURNEY_BUILD names an app that is built already.
await orExplain(async () => {
  const { startSandbox } = await program("sandbox/main.ts");
  const sandbox = await startSandbox(0);

  const built = process.env.JOURNEY_BUILD;
  const folder = built ?? (await mkdtemp(join(tmpdir(), "tazmi-journeys-")));
  if (!built) await build("web", folder, journeyEnvironment());
  const { address } = await serve(folder);
  if (!built) await rm(folder, { recursive: true });

  console.log(`App at ${address}, sandbox at http://127.0.0.1:${sandbox.port}`);
});
