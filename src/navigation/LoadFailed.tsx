import { FlexContainer } from "~/components/containers";
import { ErrorState } from "~/components/ErrorState";
import { useTranslation } from "~/i18n";
import { openingTexts } from "~/i18n/opening";

/** In place of a screen whose code could not be fetched, or did not work. */
export function LoadFailed({ isBroken = false, onRetry }: { isBroken?: boolean; onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <FlexContainer>
      <ErrorState onRetry={onRetry}>
        {isBroken ? t("browserScreen.errorPageLabel") : openingTexts().codeMissing}
      </ErrorState>
    </FlexContainer>
  );
}
