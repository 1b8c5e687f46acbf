const { getDefaultConfig } = require("expo/metro-config");

// Corners of packages that the browser build has no use for, and that would bring the toolkit's old lists, dialogs and
// more before the first screen: the navigator's look at a facility that browsers lack, and lists that move.
const unused = ["../InteractionManager", "./components/AnimatedFlatList", "./components/AnimatedSectionList"];

const config = getDefaultConfig(__dirname);
// Else a package that offers its code in two forms arrives in both.
config.resolver.unstable_conditionsByPlatform.web.push("module");
// WalletConnect gets our own storage, and needs viem only to check how somebody signed in at a dapp.
const isNeedless = (name, { originModulePath }) =>
  name === "@walletconnect/keyvaluestorage" || (name === "viem" && /@walletconnect.utils/.test(originModulePath));
config.resolver.resolveRequest = (context, name, platform) =>
  (platform === "web" && unused.includes(name)) || isNeedless(name, context)
    ? { type: "empty" }
    : context.resolveRequest(context, name, platform);
// Each module runs when it is first asked for, not when its file arrives: the first screen needs far from all of them.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, dependencies) => {
  const { transform } = await getTransformOptions(entries, options, dependencies);
  return { transform: { ...transform, inlineRequires: true } };
};

module.exports = config;
