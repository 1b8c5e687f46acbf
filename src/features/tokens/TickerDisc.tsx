import { StyleSheet, Text } from "react-native";
import { Gradient } from "~/components/images/Gradient";
import { faceStyle } from "~/components/typography";

// Each hue with its shade, as on the app's own coin pictures.
const hues = [
  ["#D10C78", "#B80B6A"],
  ["#7A3FC4", "#6B37AC"],
  ["#3E95B8", "#3783A2"],
  ["#D97F2C", "#BF7027"],
  ["#3B82C4", "#3472AC"],
  ["#2A9480", "#258271"],
  ["#C2488E", "#AB3F7D"],
  ["#5B6BC8", "#505EB0"],
  ["#B8562F", "#A24C29"],
  ["#66758A", "#5A6779"],
] as const;

/** Parts of the disc's size, by the number of letters. */
const letterSizes = [0, 0.5, 0.42, 0.34, 0.26];

const sumOf = (text: string) => [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7);

/** A colour and its shade that stay the same for a name. */
export const colorsOf = (name: string) => hues[sumOf(name) % hues.length] ?? hues[0];

/** Stands in for a coin's logo: its first letters on a colour that stays the same. */
export function TickerDisc({ ticker, size }: { ticker: string; size: number }) {
  // Lists and contracts write one ticker in different cases.
  const name = ticker.toUpperCase();
  const letters = [...name].slice(0, 4);
  const [colour, shade] = colorsOf(name);
  return (
    <Gradient
      colors={[colour, colour, shade, shade]}
      stops={[0, 0.5, 0.5, 1]}
      angle={135}
      aria-hidden
      style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.letters, { fontSize: size * (letterSizes[letters.length] ?? 0) }]}
      >
        {letters.join("")}
      </Text>
    </Gradient>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: "center", justifyContent: "center", overflow: "hidden" },
  letters: { ...faceStyle("bold"), color: "#FFFFFF" },
});
