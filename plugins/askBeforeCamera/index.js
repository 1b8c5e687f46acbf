const { readFileSync, renameSync, writeFileSync } = require("node:fs");
const { dirname, join } = require("node:path");
const { withDangerousMod } = require("expo/config-plugins");

const FOLDER = "android/src/main/java/com/reactnativecommunity/webview";
const asked = `    @Override
    public void onPermissionRequest(final PermissionRequest request) {
`;
const askedFirst = `    private final CameraQuestion cameraQuestion = new CameraQuestion();

    @Override
    public void onPermissionRequest(final PermissionRequest request) {
        Activity activity = this.mWebView.getThemedReactContext().getCurrentActivity();
        cameraQuestion.ask(activity, request, () -> grantPermission(request));
    }

    private void grantPermission(final PermissionRequest request) {
`;

/** In place of the old file, never into it: package managers share one file among several projects. */
function write(file, text) {
  writeFileSync(`${file}.new`, text);
  renameSync(`${file}.new`, file);
}

/** Puts the question into the web view's own code: the package has no place for it. */
function addQuestion(projectRoot) {
  const webView = dirname(require.resolve("react-native-webview/package.json", { paths: [projectRoot] }));
  write(join(webView, FOLDER, "CameraQuestion.java"), readFileSync(join(__dirname, "CameraQuestion.java"), "utf8"));

  const client = join(webView, FOLDER, "RNCWebChromeClient.java");
  const code = readFileSync(client, "utf8");
  if (code.includes(askedFirst)) return;
  if (code.split(asked).length !== 2) throw new Error("react-native-webview asks for the camera in another way now");
  write(client, code.replace(asked, askedFirst));
}

/** On Android every page would get the camera unasked once the app itself may use it. iOS asks by itself. */
module.exports = (config) =>
  withDangerousMod(config, [
    "android",
    (prebuilt) => {
      addQuestion(prebuilt.modRequest.projectRoot);
      return prebuilt;
    },
  ]);
