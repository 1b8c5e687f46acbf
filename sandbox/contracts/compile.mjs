/*
 * Compiles the Solidity files beside this script and writes code.json, which maps each contract's
 * name to its deployed bytecode as 0x hex. The sources go to solcjs as one standard JSON document
 * on stdin, and the answer is cut down to contracts declared in those files.
 */
import { spawnSync } from "node:child_process";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";

// Run this after changing a contract: node sandbox/contracts/compile.mjs
// The compiler is fetched for the run and stays out of the project's packages.

const folder = new URL(".", import.meta.url);
const files = readdirSync(folder).filter((name) => name.endsWith(".sol"));
const input = {
  language: "Solidity",
  sources: Object.fromEntries(files.map((name) => [name, { content: readFileSync(new URL(name, folder), "utf8") }])),
  settings: {
    optimizer: { enabled: true, runs: 200 },
    metadata: { appendCBOR: false },
    outputSelection: { "*": { "*": ["evm.deployedBytecode.object"] } },
  },
};

// What the contracts import lies beside the compiler.
const compile = 'solcjs --standard-json --base-path . --include-path "$(dirname "$(command -v solcjs)")/.."';
const packages = ["--package=solc@0.8.30", "--package=@openzeppelin/contracts@5.7.0"];
const { stdout, stderr } = spawnSync("npm", ["exec", "--yes", ...packages, "-c", compile], {
  input: JSON.stringify(input),
  encoding: "utf8",
});
/**
 * Parsing starts at the first brace, past anything printed before it. An empty stdout turns stderr
 * into an error entry.
 */
const { contracts, errors = [] } = JSON.parse(stdout.slice(stdout.indexOf("{")) || `{"errors":["${stderr}"]}`);
// Solidity lists warnings here too, so a mere warning also stops the run before code.json is
// written.
if (errors.length) {
  console.error(errors.map((error) => error.formattedMessage ?? error).join("\n"));
  process.exit(1);
}

/**
 * Interfaces and abstract contracts have no deployed bytecode and drop out.
 */
const code = Object.entries(contracts)
  .filter(([file]) => files.includes(file))
  .flatMap(([, made]) => Object.entries(made))
  .filter(([, { evm }]) => evm.deployedBytecode.object)
  .map(([name, { evm }]) => [name, `0x${evm.deployedBytecode.object}`]);
writeFileSync(new URL("code.json", folder), `${JSON.stringify(Object.fromEntries(code), null, 2)}\n`);
