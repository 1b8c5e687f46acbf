/*
 * A password input that can be uncovered with an eye button and that explains its rule once the
 * text breaks it. The parent owns the text; only whether it is readable is kept here. The
 * explanation is put together from translated parts in the order of the rule list, and RulePart
 * makes the demands among them stand out.
 */
import { useState } from "react";
import { Pressable, View } from "react-native";
import { Ionicon } from "~/components/icons/Ionicon";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { RegexApp } from "~/core/constants";
import { useTranslation } from "~/i18n";

/** Nobody is told about a rule while still typing the first characters. */
export const breaksRule = (password: string) => password.length >= 8 && !RegexApp.password.test(password);

// The parts of one sentence; a blank stands where two of them do not bring their own.
const rule = [
  "label_error_1",
  " ",
  "key_1",
  " ",
  "label_error_2",
  " ",
  "key_2",
  "label_error_3",
  " ",
  "key_3",
  "label_error_4",
  " ",
  "key_4",
  "label_error_5",
  " ",
  "key_5",
];

type PasswordFieldProps = { value: string; onChangeText: (text: string) => void };

/** The password of a backup, with the rule that it must keep. */
export function PasswordField({ value, onChangeText }: PasswordFieldProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const [isShown, setIsShown] = useState(false);
  // With 7 characters this is false whatever they are; from the eighth on, the pattern decides. No
  // error therefore does not mean that the password will do, and BackupCloudScreen asks
  // isBackupPassword for its button.
  const error = breaksRule(value);
  // The blanks of the rule are drawn as bare strings, which need no React key. The other parts use
  // their names as keys, so a name may stand in the list only once.
  return (
    <View>
      <TextField
        noFlex
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        secureTextEntry={!isShown}
        maxLength={32}
        value={value}
        onChangeText={onChangeText}
        error={error}
        title={t("backupCloudScreen.placeHolderPassword")}
        placeholder={t("backupCloudScreen.labelInputPassword")}
        rightComponent={
          value !== "" && (
            <Pressable
              role="switch"
              aria-checked={isShown}
              aria-label={t("backupScreen.viewLabel")}
              onPress={() => setIsShown(!isShown)}
              style={({ pressed }) => [styles.eye, pressed && styles.pressed]}
            >
              <Ionicon name={isShown ? "eye-off" : "eye"} size={20} color={colors.textSub} />
            </Pressable>
          )
        }
      />
      {error && (
        <TextVYN typo="caption" sub role="alert">
          {rule.map((part) => (part === " " ? part : <RulePart key={part} name={part} />))}
        </TextVYN>
      )}
    </View>
  );
}

function RulePart({ name }: { name: string }) {
  const { t } = useTranslation();
  // The prefix alone decides the look: "key_2" is set off as a demand, while "label_error_2" keeps
  // the tone of the sentence around it.
  const isDemand = name.startsWith("key");
  return (
    <TextVYN typo="caption" sub danger={isDemand}>
      {t(`backupCloudScreen.${name}`)}
    </TextVYN>
  );
}

/**
 * The negative margins take 12 off above and below, so the press area of 44 counts as only 20 in
 * the layout, the size of the icon, and does not make the field taller.
 */
const styles = createStyles({
  eye: { width: 44, height: 44, marginVertical: -12, alignItems: "center", justifyContent: "center" },
  pressed: { opacity: 0.5 },
});
