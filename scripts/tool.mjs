import { install, orExplain, tool } from "./lib/project.mjs";

// A program that a package brings, with the packages installed first: `npm run fix`, `npm run prebuild`.
await orExplain(async () => {
  await install();
  const [name, ...args] = process.argv.slice(2);
  const { ok } = await tool(name, args);
  if (!ok) process.exitCode = 1;
});
