const { getDefaultConfig } = require("expo/metro-config");

const config = getDefaultConfig(__dirname);
const { resolver, transformer } = config;

// Each module runs when it is first asked for, not when its file arrives: the first screen needs far from all of them.
const { getTransformOptions } = transformer;
transformer.getTransformOptions = async (entries, options, dependencies) => {
  const { transform } = await getTransformOptions(entries, options, dependencies);
  return { transform: { ...transform, inlineRequires: true } };
};

// WalletConnect gets our own storage. The one that it brings does not even compile for phones.
resolver.resolveRequest = (context, name, platform) =>
  name === "@walletconnect/keyvaluestorage" ? { type: "empty" } : context.resolveRequest(context, name, platform);

module.exports = process.env.PLAIN_BUNDLES ? config : require("./scripts/bundler/configure")(config);
