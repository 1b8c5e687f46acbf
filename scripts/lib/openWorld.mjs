import { existsSync } from "node:fs";
import { join } from "node:path";
import { freePort } from "./freePort.mjs";
import { install, root } from "./project.mjs";

/** What the app needs around it on this machine: packages, the settings in .env, its port and the sandbox. */
export async function openWorld(usualPort) {
  const dotenv = join(root, ".env");
  if (existsSync(dotenv) && !process.env.EXPO_NO_DOTENV) process.loadEnvFile(dotenv);
  const port = await freePort(Number(process.env.PORT || usualPort));

  await install();
  const { program } = await import("./program.mjs");
  const { startSandbox } = await program("sandbox/main.ts");
  return { port, sandbox: await startSandbox() };
}
