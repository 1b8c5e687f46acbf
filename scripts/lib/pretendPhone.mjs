import vm from "node:vm";

/** Stands for any part of a phone's system: it has whatever is asked for, and does nothing. */
function anything(own = {}, called = "") {
  const parts = { addListener: () => ({ remove() {} }), getConstants: () => ({}), ...own };
  // The target is a class because a proxy can be called and constructed only if its target can.
  return new Proxy(class {}, {
    get(target, name) {
      // A class's `prototype` is fixed, and a proxy that answers anything else for it throws a
      // TypeError.
      if (name === "prototype") return target.prototype;
      if (name === Symbol.toPrimitive) return () => "";
      if (typeof name === "symbol" || name === "then") return undefined;
      // Parts are kept once made, so asking twice for a name gives the same object.
      if (!(name in parts)) parts[name] = anything({}, name);
      return parts[name];
    },
    set: (_, name, value) => {
      parts[name] = value;
      return true;
    },
    // The name a part was asked by decides its answer: `loadAsync()` gives a resolved promise,
    // `load()` gives undefined.
    apply: () => (called.endsWith("Async") ? Promise.resolve() : undefined),
    construct: () => anything(),
  });
}

const constants = (values) => anything({ getConstants: () => values });
const size = { width: 375, height: 812, scale: 3, fontScale: 1 };
const insets = { top: 24, left: 0, right: 0, bottom: 48 };

/** The few modules whose answers the start depends on. */
const systemModules = {
  AppState: constants({ initialAppState: "active" }),
  DeviceInfo: constants({
    Dimensions: { window: size, screen: size, windowPhysicalPixels: size, screenPhysicalPixels: size },
  }),
  NativeMicrotasksCxx: anything({ queueMicrotask }),
  PlatformConstants: constants({ reactNativeVersion: {}, interfaceIdiom: "phone", osVersion: "17", Version: 34 }),
  RNCNetInfo: anything({ getCurrentState: async () => ({ type: "wifi", isConnected: true, details: {} }) }),
  RNCSafeAreaContext: constants({ initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...size } } }),
  SourceCode: constants({ scriptURL: "file:///app" }),
};

const expoModules = {
  ExpoLocalization: anything({ getLocales: () => [{ languageCode: "en" }] }),
  ExponentConstants: anything({ manifest: {} }),
};

/** Parts of the toolkit that are in nobody's app but its own. */
const absent = ["EXDevLauncher", "ExpoGo", "ExpoUpdates"];

const lookUp = (known) =>
  new Proxy(known, {
    get(_, name) {
      if (typeof name === "symbol" || absent.includes(name)) return undefined;
      if (!(name in known)) known[name] = anything();
      return known[name];
    },
  });

/** Runs a phone's bundle without the phone until that text has been drawn. Throws with what went wrong on the way. */
export async function startOnPretendPhone(code, expected) {
  const drawn = [];
  const faults = [];
  const native = lookUp({ ...systemModules });
  class Emitter {
    addListener = () => ({ remove() {} });
  }
  let tell = () => {};
  let open;

  const createNode = (_tag, view, _root, props, owner) => {
    if (props.text) drawn.push(props.text);
    // The app goes on when its animated logo has been shown, and may show it again before.
    if (view === "LottieAnimationView")
      setInterval(() => tell(owner, "topAnimationFinish", { isCancelled: false }), 500);
    return {};
  };
  const phone = vm.createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, find) => {
      if (name === "AppRegistry") open = find;
    },
    expo: {
      EventEmitter: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      NativeModule: Emitter,
      modules: lookUp({ ...expoModules }),
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
    nativeModuleProxy: native,
    __turboModuleProxy: (name) => native[name],
    __nativeComponentRegistry__hasComponent: () => true,
    nativeFabricUIManager: anything({
      createNode,
      // Clones are the same node and their new props are not looked at, so the expected text has
      // to come with a node's creation.
      cloneNode: (node) => node,
      cloneNodeWithNewProps: (node) => node,
      cloneNodeWithNewChildren: (node) => node,
      cloneNodeWithNewChildrenAndProps: (node) => node,
      registerEventHandler: (handler) => {
        tell = handler;
      },
      unstable_getCurrentEventPriority: () => 32,
    }),
    // React Native logs errors at level 3 and warnings at 2, so warnings do not count as faults.
    nativeLoggingHook: (message, level) => level > 2 && faults.push(message),
    nativePerformanceNow: () => performance.now(),
    requestAnimationFrame: (draw) => setTimeout(draw, 16),
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    setImmediate,
    clearImmediate,
    queueMicrotask,
    TextEncoder,
  });

  const failIf = (wrong, problem) => {
    if (wrong) throw new Error([problem, ...faults].join("\n"));
  };
  vm.runInContext(code, phone);
  failIf(!open || faults.length, "The app does not load.");
  open().runApplication("main", { rootTag: 1, initialProps: {}, fabric: true });
  // Looks every 100 ms, up to 600 times, which makes about a minute.
  for (let waited = 0; waited < 60_000 && !drawn.includes(expected); waited += 100)
    await new Promise((done) => setTimeout(done, 100));
  failIf(!drawn.includes(expected), `The first screen does not come. Drawn: ${drawn.join(" | ")}`);
  // Faults fail the run even when the text has appeared.
  failIf(faults.length, "The app starts with faults.");
}
