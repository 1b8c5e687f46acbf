/*
 * Draws the number pad from a small table of signs and reports each press through two callbacks,
 * one for a digit and one for erasing. The same callbacks go to `useDigitKeys` with a ref to the
 * pad, so typed and pressed digits reach the screen by one path. It is memoised, which spares
 * renders only while the parent passes the same two functions.
 */
import { memo, useRef } from "react";
import { View, type ViewStyle } from "react-native";
import { lightColors } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { widthScale } from "~/platform/device/scale";
import { useDigitKeys } from "./useDigitKeys";

type KeyboardVYNProps = { onChangeText: (digit: string) => void; onDeleteText: () => void };

/**
 * A space stands for an empty place and "<" for the erase key; each other sign is both the label
 * and the digit reported.
 */
const rows = ["123", "456", "789", " 0<"].map((row) => [...row]);
// The keys are light in every theme.
const { gray1, text } = lightColors;
/**
 * Worked out once, when the module loads.
 */
const size = OS.IS_TABLET ? 70 : widthScale(70);

/** The number pad of every PIN screen. It keeps nothing: what is typed belongs to the screen. */
export const KeyboardVYN = memo(function KeyboardVYN({ onChangeText, onDeleteText }: KeyboardVYNProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const pad = useRef<View>(null);
  useDigitKeys(pad, onChangeText, onDeleteText);

  const keyFor = (sign: string) => {
    // The empty place is as large as a key, which keeps 0 under the 8.
    if (sign === " ") return <View key={sign} style={styles.key} />;
    if (sign === "<")
      return (
        <Touchable key={sign} aria-label={t("welcombackScreen.eraseDigit")} onPress={onDeleteText} style={styles.key}>
          <AppIcon name="backspace-outlined" size={26} color={colors.text} />
        </Touchable>
      );
    // Only digits get this far, so `sign` can be passed on as it is.
    return (
      <Touchable key={sign} onPress={() => onChangeText(sign)} style={[styles.key, { backgroundColor: gray1 }]}>
        <TextVYN fontSize={30} lineHeight={38} color={text} medium>
          {sign}
        </TextVYN>
      </Touchable>
    );
  };

  return (
    <View ref={pad} style={[styles.pad, noRing]} tabIndex={-1}>
      {rows.map((row) => (
        <View key={row.join("")} style={[styles.row, OS.IS_TABLET && styles.centred]}>
          {row.map(keyFor)}
        </View>
      ))}
    </View>
  );
});

// In the browser the pad takes the focus while a keyboard types on it.
const noRing = { outlineStyle: "none" } as unknown as ViewStyle;

/**
 * On phones three keys of 70 take 210 of the 311, before scaling, and the other 101 are spread
 * around them. Tablets set no width, so their keys are centred with fixed gaps of 32.
 */
const styles = createStyles({
  pad: { alignSelf: "center", width: OS.IS_TABLET ? undefined : widthScale(311), gap: 16 },
  row: { flexDirection: "row", justifyContent: "space-evenly" },
  centred: { justifyContent: "center", gap: 32 },
  key: { width: size, height: size, borderRadius: size / 2, alignItems: "center", justifyContent: "center" },
});
