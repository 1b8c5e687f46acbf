/*
 * Captures the screen at the given size as a strongly compressed JPEG; a failed capture gives
 * undefined.
 */
import { captureScreen } from "react-native-view-shot";
import { attempt } from "../attempt";
import type { ScreenPicture } from "./api";

export const screenPicture: ScreenPicture = {
  take: (size) => attempt(() => captureScreen({ ...size, format: "jpg", quality: 0.1 })),
};
