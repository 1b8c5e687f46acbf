import { Animated, View } from "react-native";
import { useGlide } from "./motion";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** The mark of what is on or off. The row around it takes the press and tells screen readers. */
export function SwitchMark({ isOn }: { isOn: boolean }) {
  const { primary, gray3, white } = useColors();
  const place = useGlide(isOn ? 1 : 0, 140);
  const translateX = place.interpolate({ inputRange: [0, 1], outputRange: [0, WIDTH - HEIGHT] });
  return (
    <View style={[styles.track, { backgroundColor: isOn ? primary : gray3 }]}>
      <Animated.View style={[styles.thumb, { backgroundColor: white, transform: [{ translateX }] }]} />
    </View>
  );
}

const WIDTH = 44;
const HEIGHT = 26;

const styles = createStyles({
  track: { width: WIDTH, height: HEIGHT, borderRadius: HEIGHT / 2, padding: 2 },
  thumb: { width: HEIGHT - 4, height: HEIGHT - 4, borderRadius: HEIGHT / 2 - 2, boxShadow: "0 1px 3px #00000040" },
});
