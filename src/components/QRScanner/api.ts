import type { StyleProp, ViewStyle } from "react-native";

export interface QRScannerProps {
  /** The text of a code before the camera. Called repeatedly while the code stays there. */
  onRead: (text: string) => void;
  /** The camera shows its first picture. */
  onReady?: () => void;
  /** There is none, or it cannot be used. */
  onFail?: () => void;
  style?: StyleProp<ViewStyle>;
}
