import { Image, type ImageStyle } from "expo-image";
import type { StyleProp } from "react-native";
import type { Picture as BuiltIn } from "./appImages";

/** A picture packed into the app, or one from an address. */
export type PictureSource = BuiltIn | { uri?: string | null };
type ResizeMode = "cover" | "contain" | "stretch" | "center";

export interface PictureProps {
  source: PictureSource;
  resizeMode?: ResizeMode;
  style?: StyleProp<ImageStyle>;
  /** What it shows. A picture without a name is decoration. */
  label?: string;
  onLoad?: () => void;
  onError?: () => void;
}

const fits = { cover: "cover", contain: "contain", stretch: "fill", center: "none" } as const;

/** The app's one way to draw a picture: kept on the device once it has been fetched. */
export const Picture = ({ source, resizeMode = "cover", label, ...props }: PictureProps) => (
  <Image
    {...props}
    source={typeof source === "object" ? { uri: source.uri ?? undefined } : source}
    contentFit={fits[resizeMode]}
    accessible={Boolean(label)}
    accessibilityLabel={label}
  />
);
