import { type ReactNode, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { Picture, type PictureSource } from "./Picture";
import { useFailedPicture } from "./useFailedPicture";

// Rows come and go: a picture that is on the device already does not begin as its stand-in again.
const arrived = new Set<unknown>();

type PictureOverProps = {
  source: PictureSource;
  /** Shows until the picture has arrived, and for good when there is none. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A picture from the web, over what the app has in its place. */
export function PictureOver({ source, children, style }: PictureOverProps) {
  const { address, failed, onError } = useFailedPicture(source);
  const [, redraw] = useState<unknown>();
  const isRemote = typeof address === "string" && address.startsWith("http");
  const onLoad = () => {
    arrived.add(address);
    redraw(address);
  };
  return (
    <View style={[styles.box, style]}>
      {(failed || (isRemote && !arrived.has(address))) && children}
      {!failed && (
        // Lists use a row again for another record. The picture of the last one must not stay until the next arrives.
        <Picture
          key={String(address)}
          source={source}
          style={StyleSheet.absoluteFill}
          onLoad={onLoad}
          onError={onError}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: "hidden" } });
