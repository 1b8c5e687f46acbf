/*
 * Puts a symbol on a coloured disc and widens the area that takes the press beyond what is seen.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { AppIcon } from "./icons/AppIcon";
import { Touchable } from "./Touchable";

type RoundButtonProps = {
  glyph: string;
  /** What a screen reader calls it. */
  label: string;
  color: string;
  fill: string;
  size?: number;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A symbol on a disc that is smaller than a finger. */
export const RoundButton = ({ glyph, label, color, fill, size = 20, onPress, style }: RoundButtonProps) => (
  <Touchable aria-label={label} onPress={onPress} style={[styles.finger, style]}>
    <View style={[styles.disc, { backgroundColor: fill }]}>
      <AppIcon name={glyph} size={size} color={color} />
    </View>
  </Touchable>
);

/**
 * The padding makes the touch area 32 + 2 × 6 = 44 wide and high; the equal negative margin takes
 * the extra back, so neighbours are laid out as if only the disc were there. Change both together.
 */
const styles = StyleSheet.create({
  finger: { padding: 6, margin: -6 },
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: "center", justifyContent: "center" },
});
