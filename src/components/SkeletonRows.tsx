/*
 * Draws `count` grey rows, each a disc, two bars of text and a figure at the right end. One
 * `LoopAnimation` surrounds them, so they fade together, and one progressbar role with a single
 * label speaks for them all.
 */
import { View } from "react-native";
import { useTranslation } from "~/i18n";
import { LoopAnimation } from "./LoopAnimation";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** Where rows will stand, while they are on their way. */
export function SkeletonRows({ count = 4 }: { count?: number }) {
  const { t } = useTranslation();
  // The fill depends on the theme, so it is made at each render and laid over the fixed shapes
  // below.
  const fill = { backgroundColor: useColors().seperator };
  return (
    <LoopAnimation way="fades" duration={1600}>
      <View role="progressbar" aria-label={t("globalToast.sendTransactionProcessingDescription")}>
        {Array.from({ length: count }, (_, at) => (
          <View key={String(at)} style={styles.row}>
            <View style={[styles.disc, fill]} />
            <View style={styles.words}>
              <View style={[styles.word, fill]} />
              <View style={[styles.word, styles.short, fill]} />
            </View>
            <View style={[styles.word, styles.figure, fill]} />
          </View>
        ))}
      </View>
    </LoopAnimation>
  );
}

/**
 * Later styles win: `short` turns the 60% of `word` into 35%, and `figure` turns it into 72. The
 * two bars take 12 + 8 + 12 = 32 and the disc 36, so `minHeight` sets the height of a row.
 */
const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", gap: 12, minHeight: 64, paddingHorizontal: 16 },
  disc: { width: 36, height: 36, borderRadius: 18 },
  words: { flex: 1, gap: 8 },
  word: { width: "60%", height: 12, borderRadius: 6 },
  short: { width: "35%" },
  figure: { width: 72 },
});
