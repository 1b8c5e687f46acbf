import { readFile } from "node:fs/promises";
import vm from "node:vm";

/** Everything that an engine has to run for a phone's app to open on its own: it prints what it has seen. */
export async function phoneProgram(code, expected) {
  const device = await readFile(new URL("device.js", import.meta.url), "utf8");
  return `globalThis.__wanted = ${JSON.stringify(expected)};\n${device}\n${code}\n__open();\n`;
}

/** Runs a phone's bundle without the phone until that text has been drawn. Throws with what went wrong on the way. */
export async function startOnPretendPhone(code, expected) {
  const program = await phoneProgram(code, expected);
  const { screen, drawn, faults } = await new Promise((print) => {
    vm.runInNewContext(program, { print: (text) => print(JSON.parse(text)), setTimeout });
  });
  if (faults.length) throw new Error(["The app starts with faults.", ...faults].join("\n"));
  if (screen === undefined) throw new Error(`The first screen does not come. Drawn: ${drawn.join(" | ")}`);
}
