import { useSelector } from "react-redux";
import { RoundButton } from "~/components/RoundButton";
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
    <RoundButton
      glyph="motion_photos_auto-round"
      label={t("autobet.settingTitle")}
      color={textBlack}
      fill={semanticYellow}
      size={24}
      onPress={onPress}
    />
  );
}
