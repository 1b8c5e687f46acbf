import { scanFromURLAsync } from "expo-camera";
import { launchCameraAsync, launchImageLibraryAsync } from "expo-image-picker";
import { attempt } from "../attempt";
import type { ImagePicker } from "./api";

export const imagePicker: ImagePicker = {
  pick: (source) =>
    attempt(async () => {
      const { assets } = await (source === "camera" ? launchCameraAsync() : launchImageLibraryAsync());
      const picture = assets?.[0];
      return picture && { uri: picture.uri, name: picture.fileName?.split("/").pop() };
    }),
  readQR: (uri) => attempt(async () => (await scanFromURLAsync(uri, ["qr"]))[0]?.data),
};
