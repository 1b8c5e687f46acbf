import type { Ref } from "react";
import { PopupCard } from "~/components/PopupCard";
import { StatusCard } from "~/components/StatusCard";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { useTranslation } from "~/i18n";

type StatusTransactionPopupRefProps = {
  ref?: Ref<SheetHandle>;
  /** Whether it worked. */
  status: boolean;
  /** A swap has reasons of its own to fail. */
  isSwapTransaction?: boolean;
  /** What the market may still draw after a swap that has failed: the symbol. */
  allowed?: string;
  /** The node that protects a swap did not answer. */
  lacksProtection?: boolean;
  /** The user has read it. */
  onEffect?: () => void;
};

/** Says how a transaction ended. */
export function StatusTransactionPopupRef({
  ref,
  status,
  isSwapTransaction,
  allowed,
  lacksProtection,
  onEffect,
}: StatusTransactionPopupRefProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  const failure = t(isSwapTransaction ? "evmSwapScreen.transactionFailMessage" : "sendTokenScreen.descriptionFailed");
  const reasons = [
    failure,
    ...(lacksProtection ? [t("evmSwapScreen.protectionFailed")] : []),
    ...(allowed ? [t("evmSwapScreen.allowanceRemains", { symbol: allowed })] : []),
  ];
  return (
    <Sheet ref={sheet} placement="center" returnsWithScreen onDismiss={onEffect}>
      <PopupCard>
        <StatusCard
          isGood={status}
          onDone={() => {
            close();
            onEffect?.();
          }}
        >
          {status ? t("sendTokenScreen.descriptionSuccess") : reasons.join(". ")}
        </StatusCard>
      </PopupCard>
    </Sheet>
  );
}
