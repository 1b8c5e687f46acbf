import { join } from "node:path";
import { build } from "./lib/build.mjs";
import { openWorld } from "./lib/openWorld.mjs";
import { orExplain, root } from "./lib/project.mjs";
import { serve } from "./lib/serve.mjs";

// The app in a browser with a world of its own around it. PORT moves the app, EXPO_PUBLIC_SANDBOX_URL the sandbox.
await orExplain(async () => {
  const { port, sandbox } = await openWorld(4700);
  console.log("Building the app …");
  const folder = join(root, "dist");
  await build("web", folder);
  const { address } = await serve(folder, port);
  console.log(`\nTazmi Wallet is open at ${address}`);
  console.log(`A small dapp to connect with it: http://lemonade.localhost:${sandbox.port}\n`);
});
