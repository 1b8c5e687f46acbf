import { scanFromURLAsync } from "expo-camera";
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from "expo-image-picker";
import { attempt } from "../attempt";
import type { ImagePicker } from "./api";

export const imagePicker: ImagePicker = {
  pick: (source) =>
    attempt(async () => {
      const isPhoto = source === "camera";
      // On iOS the picker does not ask by itself, and opens no camera without the permission.
      if (isPhoto && !(await requestCameraPermissionsAsync()).granted) return undefined;
      const { assets } = await (isPhoto ? launchCameraAsync() : launchImageLibraryAsync());
      const picture = assets?.[0];
      return picture && { uri: picture.uri, name: picture.fileName?.split("/").pop() };
    }),
  readQR: (uri) => attempt(async () => (await scanFromURLAsync(uri, ["qr"]))[0]?.data),
};
