import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { AppImages } from "./appImages";
import { VYNImage, type VYNImageProps } from "./VYNImage";

/** A picture with something laid over it. Until it has arrived, its place is empty. */
export const VYNImageBackground = ({
  defaultSource = AppImages.crypto.default,
  style,
  children,
  ...image
}: VYNImageProps & { children?: ReactNode }) => (
  <View style={style}>
    <VYNImage {...image} defaultSource={defaultSource} style={StyleSheet.absoluteFill} />
    {children}
  </View>
);
