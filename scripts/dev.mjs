import { install, orExplain, tool } from "./lib/project.mjs";

// The app at http://localhost:8081, reloading while you type, with the sandbox beside it.
await orExplain(async () => {
  await install();
  const { program } = await import("./lib/program.mjs");
  const { startSandbox } = await program("sandbox/main.ts");
  const sandbox = await startSandbox();
  await tool("expo", ["start", "--web", ...process.argv.slice(2)]);
  sandbox.stop();
});
