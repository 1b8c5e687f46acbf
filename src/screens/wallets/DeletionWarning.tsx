/*
 * Shows a centred warning with a title, a description and two buttons. The caller opens it through
 * the ref and learns of a confirmation through onDone. Cancelling only closes the sheet, so the
 * caller hears nothing of it.
 */
import type { Ref } from "react";
import { ConfirmButtons } from "~/components/ConfirmButtons";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { PopupCard } from "~/components/PopupCard";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

type WarningPopupProps = { ref?: Ref<SheetHandle>; title: string; description: string; onDone: () => void };

/** Asks once more before something that cannot be undone. */
export function WarningPopupRef({ ref, title, description, onDone }: WarningPopupProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // The caller's ref goes in here, while the sheet itself gets the one that comes back. That way
  // both the caller and the buttons below can work the same sheet.
  const { sheet, close } = useSheet(ref);

  return (
    <Sheet ref={sheet} placement="center" label={title} closesWithApp>
      <PopupCard>
        <RowContainer gap={8}>
          <AppIcon name="error_outline-round" size={24} color={colors.sematicRed} />
          <TextVYN typo="title" large danger>
            {title}
          </TextVYN>
        </RowContainer>
        <TextVYN textAlign="center" color={colors.description_modal_text}>
          {description}
        </TextVYN>
        <ConfirmButtons
          isAwaited
          cancelLabel={t("browserScreen.cancel")}
          onCancel={close}
          confirmLabel={t("editAndSecureWalletScreen.doneLabelWarning")}
          onConfirm={() => {
            // Closing comes first because onDone may leave the screen, as deleting a wallet does.
            // Whatever onDone returns is dropped, so the sheet does not wait for work that it
            // starts.
            close();
            onDone();
          }}
        />
      </PopupCard>
    </Sheet>
  );
}
