/*
 * Switches the theme and the language of the running app from two rows of chips. Both choices are
 * read from the store and written back by dispatching, so a press changes the whole app and not
 * just the samples. Chip only draws what it is told: the store's answer comes back through the
 * selectors and marks the new choice.
 */
import { View } from "react-native";
import { useDispatch, useSelector } from "react-redux";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { languageCodes, languages } from "~/core/languages";
import { useTranslation } from "~/i18n";
import { setLanguageAction, setTheme } from "~/store/config/actions";
import { languageSelector, themeSelector } from "~/store/config/selectors";
import { themes } from "~/store/config/state";
import { Section } from "./Section";

export function Switches() {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const theme = useSelector(themeSelector);
  const language = useSelector(languageSelector);
  // A theme's label is looked up as "selectThemeScreen." plus its name, so a new theme needs a
  // text under that key. Language names come straight from the language table and stay the same
  // whichever language is chosen.
  return (
    <Section title="Theme and language">
      <View style={styles.row}>
        {themes.map((name) => (
          <Chip
            key={name}
            label={t(`selectThemeScreen.${name}`)}
            chosen={name === theme}
            onPress={() => dispatch(setTheme(name))}
          />
        ))}
      </View>
      <View style={styles.row}>
        {languageCodes.map((code) => (
          <Chip
            key={code}
            label={languages[code].name}
            chosen={code === language}
            onPress={() => dispatch(setLanguageAction(code))}
          />
        ))}
      </View>
    </Section>
  );
}

/**
 * Keeps no state of its own, so a pressed chip changes its look only once the store holds the new
 * value. The radio role with aria-checked tells a screen reader which choice is active, which
 * sighted users see by colour.
 */
function Chip({ label, chosen, onPress }: { label: string; chosen: boolean; onPress: () => void }) {
  const colors = useColors();
  // For an unchosen chip the last style entry is false, which React Native ignores, so no fill is
  // set. A chosen one has its border and fill in the same colour, with the text colour changed to
  // match.
  return (
    <Touchable
      role="radio"
      aria-checked={chosen}
      onPress={onPress}
      style={[
        styles.chip,
        { borderColor: chosen ? colors.primary : colors.colorBorderInactiveButton },
        chosen && { backgroundColor: colors.primary },
      ]}
    >
      <TextVYN semiBold textAlign="center" color={chosen ? colors.textInBlock : colors.text}>
        {label}
      </TextVYN>
    </Touchable>
  );
}

/**
 * The row does not wrap. Chips start from the width of their label and share what is left over, so
 * longer names get wider chips. The height is a minimum, so a label that breaks into two lines can
 * make its chip taller.
 */
const styles = createStyles({
  row: { flexDirection: "row", gap: 8 },
  chip: {
    flexGrow: 1,
    minHeight: 44,
    justifyContent: "center",
    borderRadius: 24,
    borderWidth: 1,
    paddingHorizontal: 8,
    paddingVertical: 4,
  },
});
