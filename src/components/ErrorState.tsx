import { useTranslation } from "~/i18n";
import { EmptyState } from "./EmptyState";
import { AppIcon } from "./icons/AppIcon";
import { missingSetting, type Setting } from "./missingSetting";
import { useColors } from "./useColors";

type ErrorStateProps = {
  /** What is missing, where that is not plain from the screen. */
  children?: string;
  onRetry: () => void;
  /** The build setting without which no try can help. */
  needs?: Setting;
};

/** In the place of what could not be fetched, with another try. */
export function ErrorState({ children, onRetry, needs }: ErrorStateProps) {
  const { t } = useTranslation();
  const { textSub } = useColors();
  const lack = needs && missingSetting(needs);
  return (
    <EmptyState
      picture={<AppIcon name="error_outline-round" size={48} color={textSub} />}
      action={lack ? undefined : { label: t("offlineScreen.tryAgainButtonLabel"), onPress: onRetry }}
    >
      {lack ?? children ?? t("notLoaded")}
    </EmptyState>
  );
}
