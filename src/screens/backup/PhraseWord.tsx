/*
 * Draws a rounded cell with a two-digit number and a word, which can be pressed only if the caller
 * passes onPress.
 */
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";

type WordPharseProps = { word: string; index: number; onPress?: () => void };

/** One word of a recovery phrase with its place, counted from 0. */
export function WordPharse({ word, index, onPress }: WordPharseProps) {
  const colors = useColors();
  // Without onPress the role is undefined and the cell is disabled, so it is not announced as a
  // button. Index 0 is drawn as "01." and 11 as "12."; the minimum width of the number keeps the
  // words aligned.
  return (
    <Touchable
      role={onPress && "button"}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.cell, { backgroundColor: colors.word_shuffle, borderColor: colors.blackGray }]}
    >
      <TextVYN sub minWidth={24}>
        {`${String(index + 1).padStart(2, "0")}.`}
      </TextVYN>
      <TextVYN bold numberOfLines={1} flexShrink={1}>
        {word}
      </TextVYN>
    </Touchable>
  );
}

const styles = createStyles({
  cell: {
    flexDirection: "row",
    alignItems: "center",
    gap: 4,
    minHeight: 40,
    borderRadius: 20,
    borderWidth: 1,
    paddingHorizontal: 14,
    paddingVertical: 6,
  },
});
