import { type Ref, useCallback, useImperativeHandle, useRef, useState } from "react";
import { View } from "react-native";
import { BigAmount } from "~/components/BigAmount";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { ConfirmSheet } from "~/components/sheets/ConfirmSheet";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { useBlurScreen } from "~/components/useBlurScreen";
import { useColors } from "~/components/useColors";
import { formatNumberic, formatNumbericWithDecimals } from "~/core/amounts";
import { isProofWanted } from "~/features/pin/proofForPayments";
import { useProof } from "~/features/pin/useProof";
import { type NamedReceiver, ReceiverFacts } from "~/features/send/ReceiverFacts";
import { useTranslation } from "~/i18n";

interface Transfer extends NamedReceiver {
  /** The account that pays, on the chain of the transfer. */
  sendAddress: string;
  amount: string;
  /** In the chain's own coin. */
  fee: string;
  currency: { symbol: string };
  chain: { symbol: string };
  /** Pays. Called at most once for each opening: after the confirmation, and after the PIN where payments ask for it. */
  onSendEffect?: () => void;
  /** The user has left without confirming. */
  onCloseEffect?: () => void;
}

export interface ConfirmHandle extends SheetHandle {
  /** `newest` is what the caller has learnt since it was last drawn. */
  showModal(newest?: Partial<Transfer>): void;
}

/**
 * Shows a transfer and has it confirmed. What the sheet is given at its opening holds until it closes, `onSendEffect`
 * included: a caller that pays with the values of that same moment pays what was shown.
 */
export function ConfirmSendTractionRef({ ref, ...given }: Transfer & { ref?: Ref<ConfirmHandle> }) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const proof = useProof();
  const [shown, setShown] = useState<Transfer>(given);
  const undecided = useRef<Transfer>(undefined);

  /** Closes the sheet and hands its transfer out, once. */
  const decide = useCallback(() => {
    const transfer = undecided.current;
    undecided.current = undefined;
    sheet.current?.closeModal();
    return transfer;
  }, []);
  const leave = useCallback(() => decide()?.onCloseEffect?.(), [decide]);
  const confirm = async () => {
    const transfer = decide();
    if (!transfer) return;
    const pay = () => transfer.onSendEffect?.();
    if (await isProofWanted()) proof.prove(pay);
    else pay();
  };
  useBlurScreen({ onBlurNavigation: leave, onAppStateChange: leave });
  useImperativeHandle(ref, () => ({
    showModal(newest) {
      const transfer = { ...given, ...newest };
      undecided.current = transfer;
      setShown(transfer);
      sheet.current?.showModal();
    },
    closeModal: decide,
  }));

  const amount = `${formatNumbericWithDecimals(shown.amount, 8)} ${shown.currency.symbol.toUpperCase()}`;
  const exact = formatNumberic(shown.amount);
  return (
    <>
      <ConfirmSheet
        ref={sheet}
        title={t("sendTokenScreen.titleConfirm")}
        cancelLabel={t("sendTokenScreen.cancel")}
        onCancel={leave}
        confirmLabel={t("sendTokenScreen.confirm")}
        onConfirm={confirm}
      >
        <Parties {...shown} />
        <BigAmount
          label={t("sendTokenScreen.amount")}
          amount={amount}
          // When the large figure is shortened, the whole amount is shown below it.
          note={amount.startsWith(`${exact} `) ? undefined : exact}
        />
        <DetailRow label={t("sendTokenScreen.titleFee")} quiet>
          {`${formatNumbericWithDecimals(shown.fee, 14)} ${shown.chain.symbol.toUpperCase()}`}
        </DetailRow>
      </ConfirmSheet>
      {proof.sheet}
    </>
  );
}

function Parties({ sendAddress, ...receiver }: Transfer) {
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <View style={[styles.parties, { backgroundColor: colors.setting_item_color }]}>
      <FullAddress label={t("sendTokenScreen.from")}>{sendAddress}</FullAddress>
      <ReceiverFacts {...receiver} />
    </View>
  );
}

const styles = createStyles({ parties: { borderRadius: 16, padding: 16, gap: 8 } });
