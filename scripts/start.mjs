import { existsSync } from "node:fs";
import { join } from "node:path";
import { build } from "./lib/build.mjs";
import { install, orExplain, root } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";

// The app in a browser with a world of its own around it. PORT moves the app, EXPO_PUBLIC_SANDBOX_URL the sandbox.
await orExplain(async () => {
  await install();
  const dotenv = join(root, ".env");
  if (existsSync(dotenv)) process.loadEnvFile(dotenv);

  const { program } = await import("./lib/program.mjs");
  const { startSandbox } = await program("sandbox/main.ts");
  const { port } = await startSandbox();

  console.log("Building the app …");
  const folder = join(root, "dist");
  await build("web", folder);
  const { address } = await serve(folder, Number(process.env.PORT ?? 4700));
  console.log(`\nTazmi Wallet is open at ${address}`);
  console.log(`A small dapp to connect with it: http://lemonade.localhost:${port}\n`);
});
