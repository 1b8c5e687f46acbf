import { GoogleSignin } from "@react-native-google-signin/google-signin";
import { Platform } from "react-native";
import { CloudStorage, CloudStorageScope } from "react-native-cloud-storage";
import { attempt } from "../attempt";
import { buildConfig } from "../config";
import type { Cloud } from "./api";

const isAndroid = Platform.OS === "android";
const documents = CloudStorageScope.Documents;
const scopes = ["https://www.googleapis.com/auth/drive.appdata", "https://www.googleapis.com/auth/drive"];

async function signInToGoogle() {
  if (!buildConfig.WEB_GG_ID_WEB) return false;
  GoogleSignin.configure({ webClientId: buildConfig.WEB_GG_ID_WEB, scopes });
  await GoogleSignin.hasPlayServices();
  if ((await GoogleSignin.signIn()).type !== "success") return false;
  const { accessToken } = await GoogleSignin.getTokens();
  // The package gives up after three seconds by itself, which a slow line needs for one small file.
  CloudStorage.setProviderOptions({ accessToken, timeout: 20_000 });
  return true;
}

export const cloud: Cloud = {
  signIn: () => (isAndroid ? attempt(signInToGoogle, false) : attempt(() => CloudStorage.isCloudAvailable(), false)),
  list: (folder) => attempt(() => CloudStorage.readdir(folder, documents)),
  exists: (path) => attempt(() => CloudStorage.exists(path, documents)),
  makeFolder: (path) => attempt(() => CloudStorage.mkdir(path, documents).then(() => true), false),
  write: (path, text) => attempt(() => CloudStorage.writeFile(path, text, documents).then(() => true), false),
  read: (path) => attempt(() => CloudStorage.readFile(path, documents)),
};
