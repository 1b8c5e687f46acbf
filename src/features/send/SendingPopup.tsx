import { type Ref, useEffect } from "react";
import { AppIcon } from "~/components/icons/AppIcon";
import { PopupCard } from "~/components/PopupCard";
import { StatusCard } from "~/components/StatusCard";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { type Translate, useTranslation } from "~/i18n";
import type { RefusalReason } from "~/payments/refusal";

/** The status of a payment. After a success it shows nothing: the screen moves on. */
export type TransactionPopupStatus = "start" | "progress" | "error";

type NewStatusTransactionPopupProps = {
  ref?: Ref<SheetHandle>;
  status: TransactionPopupStatus;
  /** Whether its form has sent the payment, and not one that was open before. */
  isOwn: boolean;
  /** The reason of a failure, if there is one to show. */
  error?: RefusalReason;
  /** The user has read that it failed. */
  onEffect?: () => void;
};

function explain(error: RefusalReason, t: Translate) {
  switch (error.message) {
    case "notNFTOwner":
      return t("nftSendScreen.notNFTOwner");
    case "minimumTransferForRent":
      return t("sendTokenSolanaChainScreen.minimumTransferForRent", error.context);
    default:
      return t(error.message);
  }
}

/** Says that a payment is on its way, or that it failed. Over the form that has sent it, only the second can be closed. */
export function NewStatusTransactionPopup({ ref, status, isOwn, error, onEffect }: NewStatusTransactionPopupProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  const hasFailed = status === "error";

  return (
    <Sheet
      ref={sheet}
      placement="center"
      locked={!hasFailed && isOwn}
      closesWithApp={!hasFailed}
      returnsWithScreen={hasFailed}
      onDismiss={onEffect}
    >
      <PopupCard hidden={status === "start"}>
        {status === "progress" && <Sending onLate={close} />}
        {hasFailed && (
          <StatusCard
            onDone={() => {
              close();
              onEffect?.();
            }}
          >
            {error ? explain(error, t) : t("sendTokenScreen.descriptionFailed")}
          </StatusCard>
        )}
      </PopupCard>
    </Sheet>
  );
}

const HIDE_AFTER_MS = 60_000;

function Sending({ onLate }: { onLate: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  useEffect(() => {
    const timer = setTimeout(onLate, HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [onLate]);

  return (
    <>
      <TextVYN bold role="status">
        {t("sendTokenScreen.sendingPopupTitle")}
      </TextVYN>
      <AppIcon name="send_round" size={32} color={colors.sematicGreen} />
      <TextVYN textAlign="center">{t("sendTokenScreen.sendingPopupDescription")}</TextVYN>
    </>
  );
}
