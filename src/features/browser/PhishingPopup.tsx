import type { Ref } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { WarningSheet } from "~/components/sheets/WarningSheet";
import { useTranslation } from "~/i18n";

type PhishingPopupProps = {
  ref?: Ref<SheetHandle>;
  /** The user leaves the site. */
  onCancelEffect: () => void;
  /** The user has been warned, and stays. */
  onStay: () => void;
};

/** The page is on the list of those that steal. */
export function PhishingPopupRef({ ref, onCancelEffect, onStay }: PhishingPopupProps) {
  const { t } = useTranslation();
  return (
    <WarningSheet
      ref={ref}
      title={t("browserScreen.warning")}
      cancelLabel={t("browserScreen.cancel")}
      doneLabel={t("browserScreen.done")}
      onAnswer={(stays) => (stays ? onStay() : onCancelEffect())}
      besides={false}
      insists
      advisesNo
    >
      {t("browserScreen.phishingCaption")}
    </WarningSheet>
  );
}
