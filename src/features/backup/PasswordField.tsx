/*
 * Shows a password field whose text belongs to the parent; only the choice to show or hide it is
 * kept here. Each keystroke goes up through onChangeText and comes back as value, from which the
 * error is worked out anew.
 */
import { Fragment, useState } from "react";
import { View } from "react-native";
import { Ionicon } from "~/components/icons/Ionicon";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { breaksRule, MOST_CHARACTERS } from "./passwordRule";

type PasswordFieldProps = { value: string; onChangeText: (text: string) => void };

/** The password of a backup, with the rule that it must keep. */
export function PasswordField({ value, onChangeText }: PasswordFieldProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // Starts hidden. The eye goes away while the field is empty, but this choice stays, so text
  // typed after clearing appears as before.
  const [isShown, setIsShown] = useState(false);
  // False does not mean that the password is good: "abc" gives no error because it is shorter than
  // eight. "abcdefgh" does, and "aA1!aA1!" does not. Whoever submits the password must ask
  // isBackupPassword.
  const error = breaksRule(value);
  return (
    <View>
      <TextField
        noFlex
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        secureTextEntry={!isShown}
        maxLength={MOST_CHARACTERS}
        value={value}
        onChangeText={onChangeText}
        error={error}
        title={t("backupCloudScreen.placeHolderPassword")}
        placeholder={t("backupCloudScreen.labelInputPassword")}
        rightComponent={
          value !== "" && (
            <Touchable
              role="switch"
              aria-checked={isShown}
              aria-label={t("backupScreen.viewLabel")}
              onPress={() => setIsShown(!isShown)}
              style={styles.eye}
            >
              <Ionicon name={isShown ? "eye-off" : "eye"} size={20} color={colors.textSub} />
            </Touchable>
          )
        }
      />
      {error && (
        <TextVYN typo="caption" sub role="alert">
          {([1, 2, 3, 4, 5] as const).map((part) => (
            <Fragment key={part}>
              {/* The others bring their own separator. */}
              {part === 2 && " "}
              {`${t(`backupCloudScreen.label_error_${part}`)} `}
              <TextVYN typo="caption" danger>
                {t(`backupCloudScreen.key_${part}`)}
              </TextVYN>
            </Fragment>
          ))}
        </TextVYN>
      )}
    </View>
  );
}

/**
 * The button is 44 high to be easy to touch, but the margins of -12 above and below leave it 20 in
 * the layout, the height of its icon.
 */
const styles = createStyles({
  eye: { width: 44, height: 44, marginVertical: -12, alignItems: "center", justifyContent: "center" },
});
