import { type Ref, useEffect, useRef } from "react";
import { useSelector } from "react-redux";
import { BigAmount } from "~/components/BigAmount";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { Notice } from "~/components/Notice";
import { QuestionSheet } from "~/components/sheets/QuestionSheet";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { formatBigNumber, formatNumbericWithDecimals, readDecimal } from "~/core/amounts";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useNativeToken } from "~/features/evm/hooks";
import type { ShownAllowance } from "~/features/revoke/takeBack";
import { useAllowance } from "~/features/swap/useAllowance";
import { useTranslation } from "~/i18n";
import type { RootState } from "~/store/types";

type ConfirmRevokeProps = {
  ref?: Ref<SheetHandle>;
  /** Stays what it is for as long as the sheet is open. */
  item?: ShownAllowance;
  /** Nobody waits for it. */
  onConfirm: (item: ShownAllowance) => void;
};

/** Shows what will be withdrawn and what that costs, and has it confirmed. */
export function ConfirmRevokeModalRef({ ref, item, onConfirm }: ConfirmRevokeProps) {
  const fee = useRef<string>(undefined);
  return (
    <QuestionSheet
      ref={ref}
      texts="revokeSmartContractScreen"
      onConfirm={() => item && onConfirm({ ...item, fee: fee.current })}
    >
      {item && (
        <Facts
          item={item}
          onFee={(shown) => {
            fee.current = shown;
          }}
        />
      )}
    </QuestionSheet>
  );
}

type FactsProps = {
  item: ShownAllowance;
  /** Hears of what stands there, in the chain's coin; nothing while that is not known. */
  onFee: (fee?: string) => void;
};

function Facts({ item: { chainId, contract, spender, owner, symbol }, onFee }: FactsProps) {
  const { t } = useTranslation();
  const text = (key: string) => t(`revokeSmartContractScreen.${key}`);
  const coin = useNativeToken(chainId);
  const coinSymbol = coin?.symbol.toUpperCase() ?? "";
  // What it costs to let the spender at nothing.
  const { estimatedFee } = useAllowance(chainId, "0", spender, contract, false);
  const coins = useSelector((state: RootState) => state.chain.balanceChains[chainId]?.balance);
  const isKnown = estimatedFee !== "0";
  const price = formatBigNumber(estimatedFee, coin?.decimals);
  const fee = formatNumbericWithDecimals(price, 5);
  useEffect(() => onFee(isKnown ? price : undefined));
  return (
    <>
      <BigAmount amount={symbol.toUpperCase()} />
      <FullAddress label={text("address")}>{owner}</FullAddress>
      <FullAddress label={text("allowanceTo")}>{getCheckSumAddress(spender, chainId)}</FullAddress>
      <DetailRow label={text("fee")}>{isKnown ? `${fee === "0" ? "< 0.00001" : fee} ${coinSymbol}` : "–"}</DetailRow>
      {isKnown && readDecimal(coins)?.isLessThan(price) && (
        <Notice>{t("nftSendScreen.notSufficientGas", { nativeSymbol: coinSymbol })}</Notice>
      )}
    </>
  );
}
