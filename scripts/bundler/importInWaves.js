// What the bundler makes of `import()`. In a phone's bundle the modules of later waves register themselves first. In the
// browser a module that came for somebody else may still miss some of the pieces that it needs.
const asyncRequire = require("expo/internal/async-require-module");

let registered = 0;

function importInWaves(id, ...others) {
  const { waveById = {}, runs = [] } = globalThis.__waves ?? {};
  for (; registered < waveById[id]; registered++)
    for (const { wave, register } of runs) if (wave === registered + 1) register();
  if (globalThis.__needs?.[id]) return globalThis.__loadBundleAsync(id).then(() => asyncRequire(id, ...others));
  return asyncRequire(id, ...others);
}

module.exports = Object.assign(importInWaves, asyncRequire);
