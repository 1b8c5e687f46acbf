import { Image, View } from "react-native";
import { LoopAnimation } from "~/components/LoopAnimation";
import { createStyles } from "~/components/styles";
import { useTheme } from "~/components/useColors";

/** The turning ring at the corner of the balance card, for themes that have one. */
export function ThemeSignature() {
  const { balance } = useTheme().style;
  if (!balance?.image_background_bound_theme) return null;
  return (
    <View style={styles.square} pointerEvents="none">
      <LoopAnimation way="turns" duration={4000}>
        <Image source={balance.image_background_bound_theme} style={styles.ring} />
      </LoopAnimation>
      {balance.theme_image && <Image source={balance.theme_image} style={styles.picture} />}
    </View>
  );
}

const styles = createStyles({
  square: { position: "absolute", top: -3, right: 0, width: 110, height: 110 },
  ring: { width: 110, height: 110 },
  picture: { position: "absolute", left: 25, top: 25, width: 60, height: 60 },
});
