/*
 * Wraps the general warning sheet with the texts for an unknown token. The parent opens it through
 * the ref and hears the answer through `onEffect`.
 */
import type { Ref } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { WarningSheet } from "~/components/sheets/WarningSheet";
import { useTranslation } from "~/i18n";

/**
 * The ref is an ordinary, optional prop here and is passed on to the sheet, so the parent's
 * `showModal` reaches the sheet directly.
 */
type WarningPopupRefProps = { ref?: Ref<SheetHandle>; onEffect: (accepted: boolean) => void };

/** Warns that no public list has the token. A tap outside counts as agreement. */
export function WarningPopupRef({ ref, onEffect }: WarningPopupRefProps) {
  const { t } = useTranslation();
  return (
    <WarningSheet
      ref={ref}
      title={t("addTokenScreen.warning")}
      cancelLabel={t("addTokenScreen.cancel")}
      doneLabel={t("addTokenScreen.done")}
      onAnswer={onEffect}
      besides
    >
      {t("addTokenScreen.warningCaption")}
    </WarningSheet>
  );
}
