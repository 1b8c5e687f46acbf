import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from "react";
import { View } from "react-native";
import { getNameByTypeAggregator } from "~/chains/catalogue/swapMarkets";
import { BigAmount } from "~/components/BigAmount";
import { DetailRow } from "~/components/DetailRow";
import { AppIcon } from "~/components/icons/AppIcon";
import { ConfirmSheet } from "~/components/sheets/ConfirmSheet";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useScreenFocused } from "~/components/useScreenFocused";
import { formatNumberic, formatNumbericWithDecimals } from "~/core/amounts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { SwapOrder } from "~/features/swap/types";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { useTranslation } from "~/i18n";
import { feeText, leastReceived, received } from "./routeTexts";

export interface ConfirmSwapHandle {
  showModal(order: SwapOrder): void;
  closeModal(): void;
}

type ConfirmModalProps = {
  ref?: Ref<ConfirmSwapHandle>;
  /** The coin that pays the fee. */
  nativeToken?: TokenListToken;
  /** Gets what was shown. Called once at most for each opening. */
  onConfirm: (order: SwapOrder) => void;
  /** The user has left without confirming. */
  onCancel: () => void;
};

/** Shows a swap and has it confirmed. What it is given at its opening holds, however long the app is out of sight. */
export function ConfirmModal({ ref, nativeToken, onConfirm, onCancel }: ConfirmModalProps) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const [order, setOrder] = useState<SwapOrder>();
  const undecided = useRef<SwapOrder>(undefined);

  /** Closes the sheet and hands its order out, once. */
  const decide = useCallback(() => {
    const shown = undecided.current;
    undecided.current = undefined;
    sheet.current?.closeModal();
    return shown;
  }, []);
  const leave = useCallback(() => {
    if (decide()) onCancel();
  }, [decide, onCancel]);
  // The lock closes the sheet. It is opened again when the user is back in time.
  const isSeen = useScreenFocused();
  useEffect(() => {
    if (isSeen && undecided.current) sheet.current?.showModal();
  }, [isSeen]);
  useEffect(() => {
    if (!order) return;
    const timer = setTimeout(leave, order.expiresAt - Date.now());
    return () => clearTimeout(timer);
  }, [order, leave]);
  useImperativeHandle(ref, () => ({
    showModal(next) {
      undecided.current = next;
      setOrder(next);
      sheet.current?.showModal();
    },
    closeModal: decide,
  }));

  return (
    <ConfirmSheet
      ref={sheet}
      title={t("evmSwapScreen.transferConfirm")}
      cancelLabel={t("sendTokenScreen.cancel")}
      onCancel={leave}
      confirmLabel={t("evmSwapScreen.confirm")}
      onConfirm={() => {
        const confirmed = decide();
        if (confirmed) onConfirm(confirmed);
      }}
    >
      {order && <Facts order={order} nativeToken={nativeToken} />}
    </ConfirmSheet>
  );
}

function Facts({ order, nativeToken }: { order: SwapOrder; nativeToken?: TokenListToken }) {
  const { t } = useTranslation();
  const { textSub } = useColors();
  const { from, to, route, slippage } = order;
  const least = `${formatNumbericWithDecimals(leastReceived(route, to, slippage), 6)} ${to.symbol.toUpperCase()}`;
  return (
    <>
      <Side label={t("evmSwapScreen.youPay")} token={from} amount={order.amount} usd={route.amountInUsd} />
      <View style={styles.arrow}>
        <AppIcon name="arrow_downward-round" size={24} color={textSub} />
      </View>
      <Side label={t("evmSwapScreen.youGet")} token={to} amount={received(route, to)} usd={route.amountOutUsd} />
      <View>
        <DetailRow quiet label={`${t("evmSwapScreen.minimumReceived")} (${slippage}%)`}>
          {least}
        </DetailRow>
        <DetailRow quiet label={t("aggSwapScreen.labelProvider")}>
          {getNameByTypeAggregator(route.type) ?? ""}
        </DetailRow>
        <DetailRow quiet label={`${t("evmSwapScreen.estimatedFee")}:`}>
          {feeText(route.wholeFee, route.feeUsd, nativeToken)}
        </DetailRow>
      </View>
    </>
  );
}

type SideProps = { label: string; token: TokenListToken; amount: string; usd?: string };

function Side({ label, token, amount, usd }: SideProps) {
  const [short, exact] = [formatNumbericWithDecimals(amount, 6), formatNumberic(amount)];
  // When the large figure is shortened, the whole amount is shown below it.
  const notes = [short !== exact && exact, Number(usd) && `${formatNumbericWithDecimals(usd, 2)} USD`];
  return (
    <View style={styles.side}>
      <TokenPicture token={token} size={36} />
      <BigAmount
        label={label}
        amount={`${short} ${token.symbol.toUpperCase()}`}
        note={notes.filter(Boolean).join(" · ") || undefined}
      />
    </View>
  );
}

const styles = createStyles({
  side: { alignItems: "center", gap: 4 },
  arrow: { alignItems: "center" },
});
