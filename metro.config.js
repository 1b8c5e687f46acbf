const { getDefaultConfig } = require("expo/metro-config");
const { registerInWaves } = require("./scripts/bundler/waves");

// Corners of packages that the browser build has no use for, and that would bring the toolkit's old lists, dialogs and
// more before the first screen: the navigator's look at a facility that browsers lack, and lists that move.
const unused = ["../InteractionManager", "./components/AnimatedFlatList", "./components/AnimatedSectionList"];

const config = getDefaultConfig(__dirname);
// Else a package that offers its code in two forms arrives in both.
const conditions = config.resolver.unstable_conditionsByPlatform;
conditions.web.push("module");
for (const phone of ["android", "ios"]) conditions[phone] = [...(conditions[phone] ?? []), "import"];
// WalletConnect gets our own storage, and needs viem only to check how somebody signed in at a dapp.
const isNeedless = (name, { originModulePath }) =>
  name === "@walletconnect/keyvaluestorage" || (name === "viem" && /@walletconnect.utils/.test(originModulePath));
// Crash reports hold no recording of the screen, and the app's pictures no style sheets.
const isUnusedOnPhones = (name, { originModulePath }) =>
  /^@sentry-internal\/(replay|feedback)/.test(name) ||
  (name === "./css" && originModulePath.includes("react-native-svg"));
const isUnused = (name, context, platform) =>
  platform === "web" ? unused.includes(name) : isUnusedOnPhones(name, context);
config.resolver.resolveRequest = (context, name, platform) =>
  isUnused(name, context, platform) || isNeedless(name, context)
    ? { type: "empty" }
    : context.resolveRequest(context, name, platform);
// Each module runs when it is first asked for, not when its file arrives: the first screen needs far from all of them.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, dependencies) => {
  const { transform } = await getTransformOptions(entries, options, dependencies);
  return { transform: { ...transform, inlineRequires: true } };
};

module.exports = registerInWaves(config);
