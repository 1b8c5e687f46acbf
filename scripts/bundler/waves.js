const { withSerializerPlugins } = require("@expo/metro-config/build/serializer/withExpoSerializers.js");

// On phones the whole app is one file, whose thousands of modules all register themselves while the person waits for the
// first picture. Here they do so in waves: first what the entry point needs, then what the first `import()` asks for, and
// so on. `importInWaves.js` sets each wave off.

/** The wave of each module: how many `import()` lie between it and the entry point. `asked` are those that `import()` names. */
function findWaves(entries, modules) {
  const waves = new Map();
  const asked = [];
  for (let [wave, next] = [0, entries]; next.length; wave++) {
    const later = [];
    const pending = [...next];
    for (let path = pending.pop(); path; path = pending.pop()) {
      if (waves.has(path) || !modules.has(path)) continue;
      waves.set(path, wave);
      for (const { absolutePath, data } of modules.get(path).dependencies.values())
        if (absolutePath) (data.data.asyncType == null ? pending : later).push(absolutePath);
    }
    next = later.filter((path) => !waves.has(path));
    asked.push(...next);
  }
  return { waves, asked };
}

/** Puts modules of the same wave that stand side by side into one function, which waits in `__waves`. */
function wrap(modules, waves, waveById) {
  let runs = 0;
  modules.forEach(({ path, output }, at) => {
    const wave = waves.get(path);
    if (!wave) return;
    const { data } = output.find(({ type }) => type.startsWith("js/"));
    let before = "";
    if (waves.get(modules[at - 1]?.path) !== wave) {
      if (!runs) before = `globalThis.__waves={waveById:${JSON.stringify(waveById)},runs:[]};`;
      before += `__waves.runs[${runs}]={wave:${wave}};__waves.runs[${runs}].register=function(){`;
      runs++;
    }
    // No bracket may follow the module: the bundler puts the module's number before the last one.
    const after = waves.get(modules[at + 1]?.path) === wave ? "" : "};";
    data.code = before + data.code + after;
  });
}

exports.registerInWaves = (config) => {
  config.transformer.asyncRequireModulePath = require.resolve("./importInWaves");
  return withSerializerPlugins(config, [
    (entry, before, graph, options) => {
      const { platform, dev } = graph.transformOptions;
      if (platform !== "web" && !dev) {
        const idOf = (path) => options.createModuleId(path, { platform, environment: "client" });
        const modules = [...graph.dependencies.values()].sort((a, b) => idOf(a.path) - idOf(b.path));
        const { waves, asked } = findWaves([entry, ...options.runBeforeMainModule], graph.dependencies);
        wrap(modules, waves, Object.fromEntries(asked.map((path) => [idOf(path), waves.get(path)])));
      }
      return [entry, before, graph, options];
    },
  ]);
};
