import { useTranslation } from "~/i18n";
import { EmptyState } from "./EmptyState";
import { AppIcon } from "./icons/AppIcon";
import { useColors } from "./useColors";

type ErrorStateProps = {
  /** What is missing, where that is not plain from the screen. */
  children?: string;
  onRetry: () => void;
};

/** In the place of what could not be fetched, with another try. */
export function ErrorState({ children, onRetry }: ErrorStateProps) {
  const { t } = useTranslation();
  const { textSub } = useColors();
  return (
    <EmptyState
      picture={<AppIcon name="error_outline-round" size={48} color={textSub} />}
      action={{ label: t("offlineScreen.tryAgainButtonLabel"), onPress: onRetry }}
    >
      {children ?? t("notLoaded")}
    </EmptyState>
  );
}
