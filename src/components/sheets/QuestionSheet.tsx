import type { ReactNode, Ref } from "react";
import { useTranslation } from "~/i18n";
import { ConfirmSheet } from "./ConfirmSheet";
import type { SheetHandle } from "./Sheet";
import { useSheet } from "./useSheet";

type QuestionSheetProps = {
  ref?: Ref<SheetHandle>;
  /** The group of texts with the title and both answers. */
  texts: "referralScreen" | "revokeSmartContractScreen";
  onConfirm: () => void;
  children: ReactNode;
};

/** A confirm sheet that nothing else depends on: either answer closes it, and so does leaving the app. */
export function QuestionSheet({ ref, texts, onConfirm, children }: QuestionSheetProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  return (
    <ConfirmSheet
      ref={sheet}
      closesWithApp
      title={t(`${texts}.titleConfirm`)}
      cancelLabel={t(`${texts}.cancel`)}
      onCancel={close}
      confirmLabel={t(`${texts}.confirm`)}
      onConfirm={() => {
        close();
        onConfirm();
      }}
    >
      {children}
    </ConfirmSheet>
  );
}
