const { getDefaultConfig } = require("expo/metro-config");
const configure = require("./scripts/bundler/configure");

module.exports = configure(getDefaultConfig(__dirname));
