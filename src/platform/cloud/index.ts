import { Platform } from "react-native";
import { CloudStorage, CloudStorageScope } from "react-native-cloud-storage";
import { sleeper } from "~/core/async";
import { attempt } from "../attempt";
import { buildConfig } from "../config";
import type { Cloud } from "./api";

const isAndroid = Platform.OS === "android";
const documents = CloudStorageScope.Documents;
// Access only to files that this app has created, on any device.
const scopes = ["https://www.googleapis.com/auth/drive.file"];

async function signInToGoogle() {
  if (!buildConfig.WEB_GG_ID_WEB) return false;
  // Loaded here alone: the iOS app is built without it.
  const { GoogleSignin } = await import("@react-native-google-signin/google-signin");
  GoogleSignin.configure({ webClientId: buildConfig.WEB_GG_ID_WEB, scopes });
  await GoogleSignin.hasPlayServices();
  if ((await GoogleSignin.signIn()).type !== "success") return false;
  const { accessToken } = await GoogleSignin.getTokens();
  // The package gives up after three seconds by itself, which a slow line needs for one small file.
  CloudStorage.setProviderOptions({ accessToken, timeout: 20_000 });
  return true;
}

// A file of another device is listed as ".main.json.icloud" until iOS is asked to download it.
const unfetched = (path: string) => path.replace(/[^/]+$/, ".$&.icloud");
const named = (file: string) => file.replace(/^\.(.+)\.icloud$/, "$1");

const isHere = (path: string) => CloudStorage.exists(path, documents);

async function fetchFile(path: string) {
  if (await isHere(path)) return;
  await CloudStorage.triggerSync(path, documents);
  for (let waited = 0; waited < 20_000 && !(await isHere(path)); waited += 250) await sleeper(250);
}

export const cloud: Cloud = {
  signIn: () => (isAndroid ? attempt(signInToGoogle, false) : attempt(() => CloudStorage.isCloudAvailable(), false)),
  list: (folder) => attempt(async () => (await CloudStorage.readdir(folder, documents)).map(named)),
  exists: (path) => attempt(async () => (await isHere(path)) || (!isAndroid && (await isHere(unfetched(path))))),
  makeFolder: (path) => attempt(() => CloudStorage.mkdir(path, documents).then(() => true), false),
  write: (path, text) => attempt(() => CloudStorage.writeFile(path, text, documents).then(() => true), false),
  read: (path) =>
    attempt(async () => {
      if (!isAndroid) await fetchFile(path);
      return CloudStorage.readFile(path, documents);
    }),
};
