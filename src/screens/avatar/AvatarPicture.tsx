import { StyleSheet, View } from "react-native";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import type { PictureSource } from "~/components/images/Picture";
import { VYNImage } from "~/components/images/VYNImage";
import { useColors } from "~/components/useColors";

/** A round avatar, with a tick when it is the chosen one. */
export function AvatarPicture({ source, size, chosen }: { source: PictureSource; size: number; chosen?: boolean }) {
  const { primary } = useColors();
  const tick = Math.max(14, size * 0.36);
  return (
    <View>
      <VYNImage
        source={source}
        defaultSource={AppImages.man}
        style={{ width: size, height: size, borderRadius: size / 2 }}
      />
      {chosen && (
        <View style={[styles.tick, { borderRadius: tick / 2 }]}>
          <AppIcon name="check_circle-round" size={tick} color={primary} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ tick: { position: "absolute", right: -3, bottom: -3, backgroundColor: "#FFFFFF" } });
