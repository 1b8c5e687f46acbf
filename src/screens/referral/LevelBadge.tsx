/*
 * Draws one referral level as a coloured round badge with its number, beside the level's name and
 * counts. The caller supplies the entry and the surrounding row, which this block fills with flex.
 */
import { View } from "react-native";
import type { ColorName } from "~/components/colors";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import type { ReferralLevelEntry } from "~/store/referral/selectors";

/** A level with its counts. Of the friends of friends only those who completed are known. */
export function LevelFacts({ entry: { level, completed, invited } }: { entry: ReferralLevelEntry }) {
  const { t } = useTranslation();
  const colors = useColors();
  const text = (key: TextIn<"referralLevelScreen">) => t(`referralLevelScreen.${key}`);
  // Levels up to 6 look up a colour of their own; a higher one borrows that of level 1, so level 7
  // reads referral_level_1 and not a missing key.
  const color = colors[`referral_level_${level > 6 ? 1 : level}` as ColorName];
  // Level 1 gives two parts, such as "3 completed, 5 invited" in English, and level 2 just the
  // first.
  const counts = [`${completed} ${text("completed")}`, ...(level === 1 ? [`${invited} ${text("invited")}`] : [])];
  return (
    <View style={styles.row}>
      <View style={[styles.badge, { backgroundColor: color }]}>
        <TextVYN bold color={colors.textBlack}>
          {String(level)}
        </TextVYN>
      </View>
      <View style={styles.words}>
        <TextVYN semiBold>{`${text("level")} ${level}`}</TextVYN>
        <TextVYN typo="body" small accented>
          {counts.join(", ")}
        </TextVYN>
      </View>
    </View>
  );
}

const styles = createStyles({
  row: { flex: 1, flexDirection: "row", alignItems: "center", gap: 12 },
  badge: { width: 40, height: 40, borderRadius: 20, alignItems: "center", justifyContent: "center" },
  words: { flex: 1 },
});
