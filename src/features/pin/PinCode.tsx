import { Animated, Easing, type StyleProp, View, type ViewStyle } from "react-native";
import { lightColors } from "~/components/colors";
import { useGlide } from "~/components/motion";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { PIN_LENGTH } from "./usePinEntry";

type PinCodeProps = {
  value: string;
  /** Light in every theme. */
  light?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** How many digits have been typed, and never which. */
export function PinCode({ value, light, containerStyle }: PinCodeProps) {
  return (
    <View role="img" aria-label={`${value.length}/${PIN_LENGTH}`} style={[styles.row, containerStyle]}>
      {Array.from({ length: PIN_LENGTH }, (_, index) => (
        <Dot key={index} filled={index < value.length} light={light} />
      ))}
    </View>
  );
}

// The next digit follows soon.
const mostAtOnce = Easing.out(Easing.exp);

function Dot({ filled, light }: { filled: boolean; light?: boolean }) {
  const theme = useColors();
  const { primary, gray5 } = light ? lightColors : theme;
  const fill = useGlide(filled ? 1 : 0, undefined, mostAtOnce);

  return (
    <View style={[styles.dot, { borderColor: gray5 }]}>
      <Animated.View style={[styles.fill, { backgroundColor: primary, opacity: fill, transform: [{ scale: fill }] }]} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", justifyContent: "space-between" },
  // A ring: a white disc would be lost on the light theme, and look filled on the dark ones.
  dot: { width: 24, height: 24, borderRadius: 12, borderWidth: 1 },
  fill: { position: "absolute", top: -1, right: -1, bottom: -1, left: -1, borderRadius: 12 },
});
