// Every command loads this file first. It has to run on a Node.js that is too old for all others, and says so.
const needed = require("../package.json").engines.node.replace(">=", "");
const { node } = process.versions;

if (node.localeCompare(needed, "en", { numeric: true }) < 0) {
  console.error(`Tazmi Wallet needs Node.js ${needed} or newer. This is ${node}.`);
  process.exit(1);
}
