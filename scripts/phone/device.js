// A phone without the phone. It runs inside an engine, ahead of the app's bundle, and stands for everything that the app
// finds on a real one. Waiting costs nothing here: the clock jumps to whatever is due next. The engine brings `print` and
// a `setTimeout` of its own.
((g) => {
  const { print, setTimeout: soon } = g;
  const start = Date.now();
  let skipped = 0;
  const worked = () => Date.now() - start;
  const now = () => worked() + skipped;
  const nothing = () => {};
  // Not looked up later: the toolkit puts promises of its own in their place, which come back to `queueMicrotask`.
  const moment = Promise.resolve();

  // What an older engine lacks and today's phones have.
  const fill = (owner, name, value) => {
    if (!owner[name]) Object.defineProperty(owner, name, { value, configurable: true, writable: true });
  };
  function at(index) {
    return this[index < 0 ? this.length + index : index];
  }
  for (const owner of [Array.prototype, String.prototype, Object.getPrototypeOf(Uint8Array.prototype)])
    fill(owner, "at", at);
  const settled = (one) =>
    Promise.resolve(one).then(
      (value) => ({ status: "fulfilled", value }),
      (reason) => ({ status: "rejected", reason }),
    );
  fill(Promise, "allSettled", (list) => Promise.all(Array.from(list).map(settled)));
  fill(g, "TextEncoder", function TextEncoder() {});
  fill(g.TextEncoder.prototype, "encode", (text) =>
    Uint8Array.from(unescape(encodeURIComponent(text)), (letter) => letter.charCodeAt(0)),
  );

  const waiting = new Map();
  let ids = 0;
  const wait = (work, pause, args, every) => {
    waiting.set(++ids, { work, due: now() + Math.max(0, Number(pause) || 0), args, every });
    return ids;
  };
  const forget = (id) => waiting.delete(id);
  Object.assign(g, {
    setTimeout: (work, pause, ...args) => wait(work, pause, args),
    setInterval: (work, pause, ...args) => wait(work, pause, args, Math.max(1, Number(pause) || 1)),
    setImmediate: (work, ...args) => wait(work, 0, args),
    requestAnimationFrame: (work) => wait(() => work(now()), 16, []),
    clearTimeout: forget,
    clearInterval: forget,
    clearImmediate: forget,
    cancelAnimationFrame: forget,
    queueMicrotask: (work) => void moment.then(work),
    nativePerformanceNow: now,
  });

  /** Stands for any part of a phone's system: it has whatever is asked for, and does nothing. */
  const anything = (own = {}, called = "") => {
    const parts = { addListener: () => ({ remove: nothing }), getConstants: () => ({}), ...own };
    return new Proxy(function Part() {}, {
      get(target, name) {
        if (name === "prototype") return target.prototype;
        if (name === Symbol.toPrimitive) return () => "";
        if (typeof name === "symbol" || name === "then") return undefined;
        if (!(name in parts)) parts[name] = anything({}, name);
        return parts[name];
      },
      set: (_, name, value) => {
        parts[name] = value;
        return true;
      },
      apply: () => (called.endsWith("Async") ? Promise.resolve() : undefined),
      construct: () => anything(),
    });
  };
  const constants = (values) => anything({ getConstants: () => values });
  // Parts of the toolkit that are in nobody's app but its own.
  const absent = ["EXDevLauncher", "ExpoGo", "ExpoUpdates"];
  const lookUp = (known) =>
    new Proxy(known, {
      get(_, name) {
        if (typeof name === "symbol" || absent.includes(name)) return undefined;
        if (!(name in known)) known[name] = anything();
        return known[name];
      },
    });

  // The few modules whose answers the start depends on.
  const size = { width: 375, height: 812, scale: 3, fontScale: 1 };
  const frame = { x: 0, y: 0, width: 375, height: 812 };
  const insets = { top: 24, left: 0, right: 0, bottom: 48 };
  const native = lookUp({
    AppState: constants({ initialAppState: "active" }),
    DeviceInfo: constants({
      Dimensions: { window: size, screen: size, windowPhysicalPixels: size, screenPhysicalPixels: size },
    }),
    NativeMicrotasksCxx: anything({ queueMicrotask: g.queueMicrotask }),
    PlatformConstants: constants({ reactNativeVersion: {}, interfaceIdiom: "phone", osVersion: "17", Version: 34 }),
    RNCNetInfo: anything({ getCurrentState: async () => ({ type: "wifi", isConnected: true, details: {} }) }),
    RNCSafeAreaContext: constants({ initialWindowMetrics: { insets, frame } }),
    SourceCode: constants({ scriptURL: "file:///app" }),
  });
  function Emitter() {}
  Object.assign(Emitter.prototype, {
    addListener: () => ({ remove: nothing }),
    removeListener: nothing,
    removeAllListeners: nothing,
    emit: nothing,
  });

  const drawn = [];
  const faults = [];
  const found = {};
  let open;
  let tell = nothing;
  const same = (node) => node;
  Object.assign(g, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, find) => {
      if (name === "AppRegistry") open = find;
    },
    expo: {
      EventEmitter: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      NativeModule: Emitter,
      modules: lookUp({
        ExpoLocalization: anything({ getLocales: () => [{ languageCode: "en" }] }),
        ExponentConstants: anything({ manifest: {} }),
      }),
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: nothing,
    nativeModuleProxy: native,
    __turboModuleProxy: (name) => native[name],
    __nativeComponentRegistry__hasComponent: () => true,
    nativeFabricUIManager: anything({
      createNode(_tag, view, _root, props, owner) {
        found.picture ??= worked();
        if (props.text) drawn.push(props.text);
        if (props.text === g.__wanted) found.screen ??= worked();
        // The app goes on when its animated logo has been shown, and may show it again before.
        if (view === "LottieAnimationView")
          g.setInterval(() => tell(owner, "topAnimationFinish", { isCancelled: false }), 500);
        return {};
      },
      cloneNode: same,
      cloneNodeWithNewProps: same,
      cloneNodeWithNewChildren: same,
      cloneNodeWithNewChildrenAndProps: same,
      registerEventHandler: (handler) => {
        tell = handler;
      },
      unstable_getCurrentEventPriority: () => 32,
    }),
    nativeLoggingHook: (message, level) => {
      if (level > 2) faults.push(String(message));
    },
  });

  /** Opens the app, and prints what was seen once the text `__wanted` is drawn: milliseconds of work, texts, faults. */
  g.__open = () => {
    if (!open) return print(JSON.stringify({ drawn, faults: ["The app does not load.", ...faults] }));
    open().runApplication("main", { rootTag: 1, initialProps: {}, fabric: true });
    // Between two steps the engine gets to its promises.
    const step = () => {
      const [id, next] = [...waiting].reduce(
        (first, one) => (one[1].due < first[1].due ? one : first),
        [0, { due: 1e12 }],
      );
      if (found.screen !== undefined || !id || skipped > 60_000)
        return print(JSON.stringify({ ...found, drawn, faults }));
      skipped += Math.max(0, next.due - now());
      if (next.every) next.due = now() + next.every;
      else waiting.delete(id);
      next.work(...next.args);
      soon(step, 0);
    };
    soon(step, 0);
  };
})(globalThis);
