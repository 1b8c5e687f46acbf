const { readFileSync, renameSync, writeFileSync } = require("node:fs");
const { dirname, join } = require("node:path");

// Puts the question into the web view's own code, which has no place for it. Each Android build runs this file first.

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

const webView = dirname(require.resolve("react-native-webview/package.json"));
const folder = join(webView, "android/src/main/java/com/reactnativecommunity/webview");
write(join(folder, "CameraQuestion.java"), readFileSync(join(__dirname, "CameraQuestion.java"), "utf8"));

const client = join(folder, "RNCWebChromeClient.java");
const code = readFileSync(client, "utf8");
if (!code.includes(askedFirst)) {
  if (code.split(asked).length !== 2) throw new Error("react-native-webview asks for the camera in another way now");
  write(client, code.replace(asked, askedFirst));
}
