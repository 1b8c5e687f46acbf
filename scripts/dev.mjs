import { openWorld } from "./lib/openWorld.mjs";
import { orExplain, tool } from "./lib/project.mjs";

// The app at http://localhost:8081, reloading while you type, with the sandbox beside it. Both move like those of start.mjs.
await orExplain(async () => {
  const { port, sandbox } = await openWorld(8081);
  console.log(`A small dapp to connect with it: http://lemonade.localhost:${sandbox.port}\n`);
  const env = { ...process.env, PLAIN_BUNDLES: "1", EXPO_OFFLINE: "1", EXPO_NO_TELEMETRY: "1" };
  await tool("expo", ["start", "--web", "--port", String(port), ...process.argv.slice(2)], { env });
  sandbox.stop();
});
