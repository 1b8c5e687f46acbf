/*
 * Shows a sheet in which the user ticks a box before going on. The outer component owns the sheet
 * and what happens on leaving it; the inner one owns the tick and draws the controls. Continue
 * stays disabled until the box is ticked, so `onAccept` runs only after that.
 */
import { type Ref, useState } from "react";
import { Button } from "~/components/Button";
import { NoFlexContainer, RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

type TermsWalletModalRefProps = { ref?: Ref<SheetHandle>; onAccept: () => void };

/** Asks for the terms to be accepted before the first wallet. Each opening asks anew. */
export function TermsWalletModalRef({ ref, onAccept }: TermsWalletModalRefProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);

  return (
    <Sheet ref={sheet} label={t("importScreen.term2")} swipeBody>
      <Terms
        onRead={() => {
          // Opening the privacy page also closes this sheet, as it would otherwise stay above the
          // page. It does not count as accepting.
          NavigationService.navigate(Screen_Name.Privacy);
          close();
        }}
        onContinue={() => {
          // The caller is told first, then the sheet closes. Swiping the sheet away calls neither
          // handler.
          onAccept();
          close();
        }}
      />
    </Sheet>
  );
}

/**
 * A component of its own so that the tick belongs to the sheet's content and not to the screen
 * that holds the sheet. Moving the state up would carry an old tick into the next opening.
 */
function Terms({ onRead, onContinue }: { onRead: () => void; onContinue: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [isAccepted, setIsAccepted] = useState(false);
  // The two parts are joined without a space, here and in the visible text, so a translation must
  // bring its own. The whole sentence names the checkbox for screen readers, because the box
  // itself holds only an icon.
  const sentence = `${t("importScreen.term1")}${t("importScreen.term2")}`;

  return (
    <NoFlexContainer alignItems="stretch" gap={16} paddingHorizontal={16} paddingBottom={16}>
      <RowContainer>
        <Touchable
          role="checkbox"
          aria-checked={isAccepted}
          aria-label={sentence}
          onPress={() => setIsAccepted(!isAccepted)}
          style={{ padding: 12, marginLeft: -4 }}
        >
          <AppIcon
            name={isAccepted ? "check_box-round" : "check_box_outline_blank-round"}
            size={24}
            color={isAccepted ? colors.primary : colors.textSub}
          />
        </Touchable>
        <TextVYN flex={1}>
          {t("importScreen.term1")}
          <TextVYN accented semiBold role="link" onPress={onRead}>
            {t("importScreen.term2")}
          </TextVYN>
        </TextVYN>
      </RowContainer>
      <Button primary block disabled={!isAccepted} onClick={onContinue}>
        {t("startScreen.labelContinue")}
      </Button>
    </NoFlexContainer>
  );
}
