import { type Ref, useCallback, useImperativeHandle, useRef, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useBlurScreen } from "~/components/useBlurScreen";
import { useColors } from "~/components/useColors";
import { formatNumberic, formatNumbericWithDecimals } from "~/core/amounts";
import { useProof } from "~/features/proof/useProof";
import { useTranslation } from "~/i18n";
import { isProofWanted } from "./proofForPayments";

interface Transfer {
  /** The account that pays, on the chain of the transfer. */
  sendAddress: string;
  /** As it was entered: an address or a name. */
  receiveAddress: string;
  /** Where the name leads. */
  ensResolveAddres?: string;
  /** The name that the address goes by. */
  domain?: string;
  amount: string;
  /** In the chain's own coin. */
  fee: string;
  currency: { symbol: string };
  chain: { symbol: string };
  /** Pays. Called once at most for each opening, when the person has confirmed and proven who they are. */
  onSendEffect?: () => void;
  /** The person has left without confirming. */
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

  return (
    <>
      <Sheet ref={sheet} label={t("sendTokenScreen.titleConfirm")} onDismiss={leave}>
        <View style={styles.body}>
          <TextVYN heading="h5" textAlign="center">
            {t("sendTokenScreen.titleConfirm")}
          </TextVYN>
          <Parties {...shown} />
          <Figure
            label={t("sendTokenScreen.amount")}
            figure={`${formatNumbericWithDecimals(shown.amount, 8)} ${shown.currency.symbol.toUpperCase()}`}
            exact={formatNumberic(shown.amount)}
          />
          <Figure
            label={t("sendTokenScreen.titleFee")}
            figure={`${formatNumbericWithDecimals(shown.fee, 14)} ${shown.chain.symbol.toUpperCase()}`}
          />
          <RowContainer justifyContent="space-between" paddingTop={8}>
            <Button outline half onClick={leave}>
              {t("sendTokenScreen.cancel")}
            </Button>
            <Button primary half onClick={confirm}>
              {t("sendTokenScreen.confirm")}
            </Button>
          </RowContainer>
        </View>
      </Sheet>
      {proof.sheet}
    </>
  );
}

function Parties({ sendAddress, receiveAddress, ensResolveAddres, domain }: Transfer) {
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.setting_item_color }]}>
      <TextVYN sub>{t("sendTokenScreen.from")}</TextVYN>
      {/* Two lines of an address are easier to compare than one and a lonely letter. */}
      <TextVYN semiBold maxWidth={260}>
        {sendAddress}
      </TextVYN>
      <TextVYN sub paddingTop={8}>
        {t("sendTokenScreen.to")}
      </TextVYN>
      <TextVYN semiBold maxWidth={260}>
        {receiveAddress}
        {ensResolveAddres ? `\n(${ensResolveAddres})` : ""}
        {domain ? `\n(${domain})` : ""}
      </TextVYN>
    </View>
  );
}

/** `exact` is added where the figure is only the beginning of it: nobody confirms more than they have read. */
const Figure = ({ label, figure, exact }: { label: string; figure: string; exact?: string }) => (
  <View style={styles.row}>
    <TextVYN sub>{label}</TextVYN>
    <View style={styles.figure}>
      <TextVYN semiBold fontSize={fitting(14, 560, figure)} lineHeight={22} textAlign="right">
        {figure}
      </TextVYN>
      {exact && !figure.startsWith(`${exact} `) && (
        <TextVYN fontSize={fitting(12, 560, exact)} lineHeight={18} sub textAlign="right">
          {exact}
        </TextVYN>
      )}
    </View>
  </View>
);

const styles = createStyles({
  body: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 16, gap: 16 },
  card: { borderRadius: 16, padding: 16, gap: 2 },
  // A long figure has a line of its own.
  row: { flexDirection: "row", flexWrap: "wrap", columnGap: 16 },
  figure: { flexGrow: 1 },
});
