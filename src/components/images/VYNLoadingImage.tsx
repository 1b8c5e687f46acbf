/*
 * Lays a picture over its default and drops whichever layer is no longer needed. The failure state
 * comes from `useFailedPicture`, and the address of the last picture that loaded is kept here.
 * Together they decide whether the default, the picture and the spinner are drawn.
 */
import { useState } from "react";
import { ActivityIndicator, StyleSheet, View } from "react-native";
import { Picture } from "./Picture";
import { useFailedPicture } from "./useFailedPicture";
import type { VYNImageProps } from "./VYNImage";

/** A remote picture. Its default shows until it has arrived, with a spinner when there is none, and stays if it fails. */
export function VYNLoadingImage({
  source,
  defaultSource,
  colorIndicator,
  style,
  resizeMode,
  label,
}: VYNImageProps & { colorIndicator?: string }) {
  const { address, failed, onError } = useFailedPicture(source);
  const [arrived, setArrived] = useState<typeof address>();
  // Comparing addresses makes a new source count as loading at once: after a.png has arrived, a
  // switch to b.png gives true until b.png loads. Without an address `failed` is true, so no
  // spinner turns forever.
  const loading = !failed && arrived !== address;

  return (
    <View style={[styles.box, style]}>
      {defaultSource && (failed || loading) && (
        <Picture source={defaultSource} resizeMode={resizeMode} style={StyleSheet.absoluteFill} />
      )}
      {!failed && (
        <Picture
          source={source}
          resizeMode={resizeMode}
          label={label}
          style={StyleSheet.absoluteFill}
          onLoad={() => setArrived(address)}
          onError={onError}
        />
      )}
      {loading && (!defaultSource || colorIndicator) && <ActivityIndicator size="small" color={colorIndicator} />}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: "hidden", alignItems: "center", justifyContent: "center" } });
