import { Pressable } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { settingAutoSelector } from "~/store/autobet/selectors";
import { useIsGamePage } from "./PivoraContainer";

/** The way to the betting bot, on the game's page and for as long as the bot is off. */
export function BotButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { semanticYellow, textBlack } = useColors();
  const { status } = useSelector(settingAutoSelector);
  if (!useIsGamePage() || status) return null;
  return (
    <Pressable
      role="button"
      aria-label={t("autobet.settingTitle")}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, { backgroundColor: semanticYellow }, pressed && styles.pressed]}
    >
      <AppIcon name="motion_photos_auto-round" size={24} color={textBlack} />
    </Pressable>
  );
}

const styles = createStyles({
  button: { width: 32, height: 32, borderRadius: 16, alignItems: "center", justifyContent: "center" },
  pressed: { opacity: 0.5 },
});
