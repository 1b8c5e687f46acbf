import { useLayoutEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { PictureProps } from "./Picture";

const fits = { cover: "cover", contain: "contain", stretch: "fill", center: "none" } as const;

// The bundler turns a packed picture into a record with its address, other tools into the address itself.
const addressOf = (source: unknown) =>
  typeof source === "string" ? source : ((source as { uri?: string | null } | undefined)?.uri ?? undefined);

/** The browser's own image: it fetches what comes into view, decodes it aside and keeps it. */
export const Picture = ({ source, resizeMode = "cover", style, label = "", onLoad, onError }: PictureProps) => {
  const address = addressOf(source);
  const image = useRef<HTMLImageElement>(null);
  const arrived = useRef<string>(undefined);

  const arrive = () => {
    if (!image.current || arrived.current === address) return;
    arrived.current = address;
    image.current.style.opacity = "1";
    onLoad?.();
  };
  // One that the browser still has may arrive before anybody listens.
  useLayoutEffect(() => {
    if (image.current?.complete && image.current.naturalWidth > 0) arrive();
  });

  return (
    <View style={[styles.box, style]}>
      <img
        ref={image}
        src={address}
        alt={label}
        loading="lazy"
        decoding="async"
        draggable={false}
        onLoad={arrive}
        onError={onError}
        // Unseen until it is there: browsers put a sign of their own in the place of a picture that fails.
        style={{ position: "absolute", width: "100%", height: "100%", objectFit: fits[resizeMode], opacity: 0 }}
      />
    </View>
  );
};

const styles = StyleSheet.create({ box: { overflow: "hidden" } });
