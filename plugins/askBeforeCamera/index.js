const { withSettingsGradle } = require("expo/config-plugins");

// The web view's code comes anew with each "npm ci", long after this plugin has run.
const beforeEachBuild = `
// Pages have to ask before they use the camera. Without that question nothing is built.
providers.exec {
  workingDir(rootDir)
  commandLine("node", "../plugins/askBeforeCamera/addQuestion.js")
}.standardOutput.asText.get()
`;

/** On Android every page would get the camera unasked once the app itself may use it. iOS asks by itself. */
module.exports = (config) =>
  withSettingsGradle(config, (prebuilt) => {
    const { modResults } = prebuilt;
    if (!modResults.contents.includes(beforeEachBuild)) modResults.contents += beforeEachBuild;
    return prebuilt;
  });
