/*
 * Tells the user that a screen could not be opened and offers to try again. Missing code is the
 * default case and takes its text from `openingTexts`; `isBroken` switches to the general error
 * text. What trying again means is up to the caller.
 */
import { Button } from "~/components/Button";
import { FlexContainer } from "~/components/containers";
import { TextVYN } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";
import { openingTexts } from "~/i18n/opening";

/** In place of a screen whose code could not be fetched, or did not work. */
export function LoadFailed({ isBroken = false, onRetry }: { isBroken?: boolean; onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <FlexContainer justifyContent="center" alignItems="center" paddingHorizontal={32}>
      <TextVYN textAlign="center" marginBottom={24}>
        {isBroken ? t("browserScreen.errorPageLabel") : openingTexts().codeMissing}
      </TextVYN>
      <Button primary onClick={onRetry}>
        {t("offlineScreen.tryAgainButtonLabel")}
      </Button>
    </FlexContainer>
  );
}
