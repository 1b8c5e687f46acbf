/*
 * Asks for confirmation before an approval is withdrawn. Facts estimates the fee and reports the
 * price upwards through onFee; the sheet keeps it in a ref and adds it to the item on confirming.
 * While no item is chosen the sheet has no facts to show and confirming does nothing.
 */
import { type Ref, useEffect, useRef } from "react";
import { BigAmount } from "~/components/BigAmount";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { QuestionSheet } from "~/components/sheets/QuestionSheet";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { formatBigNumber, formatNumbericWithDecimals } from "~/core/amounts";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useNativeToken } from "~/features/contractCalls/chainHooks";
import { FeeNotice } from "~/features/fees/FeeNotice";
import type { ShownAllowance } from "~/features/revoke/revokeApproval";
import { useRevoke } from "~/features/revoke/useRevoke";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";

type ConfirmRevokeProps = {
  ref?: Ref<SheetHandle>;
  /** Stays what it is for as long as the sheet is open. */
  item?: ShownAllowance;
  /** The sheet closes without waiting for it. */
  onConfirm: (item: ShownAllowance) => void;
};

/** Shows what will be withdrawn and what that costs, and has it confirmed. */
export function ConfirmRevokeModalRef({ ref, item, onConfirm }: ConfirmRevokeProps) {
  // A ref and not state, because the fee is read at the moment of confirming and storing it must
  // not cause another render: Facts reports after each of its own.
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
  /** Called with the shown fee, in the chain's coin; undefined while that is not known. */
  onFee: (fee?: string) => void;
};

function Facts({ item: { chainId, contract, spender, owner, symbol }, onFee }: FactsProps) {
  const { t } = useTranslation();
  const text = (key: TextIn<"revokeSmartContractScreen">) => t(`revokeSmartContractScreen.${key}`);
  const coin = useNativeToken(chainId);
  const coinSymbol = coin?.symbol.toUpperCase() ?? "";
  const { estimatedFee } = useRevoke(chainId, spender, contract);
  // An estimate of "0" counts as not known, so the row shows a dash and not a withdrawal that
  // costs nothing.
  const price = estimatedFee === "0" ? undefined : formatBigNumber(estimatedFee, coin?.decimals);
  const isKnown = price !== undefined;
  // Five decimals are too few for a price such as 0.000004; when the text comes out as "0", the
  // row says "< 0.00001" instead.
  const fee = formatNumbericWithDecimals(price ?? "0", 5);
  // Without a dependency list this runs after each render, so the parent also learns when the
  // price becomes undefined again.
  useEffect(() => onFee(price));
  return (
    <>
      <BigAmount amount={symbol.toUpperCase()} />
      <FullAddress label={text("address")}>{owner}</FullAddress>
      <FullAddress label={text("allowanceTo")}>{getCheckSumAddress(spender, chainId)}</FullAddress>
      <DetailRow label={text("fee")}>{isKnown ? `${fee === "0" ? "< 0.00001" : fee} ${coinSymbol}` : "–"}</DetailRow>
      <FeeNotice chainId={chainId} fee={price} />
    </>
  );
}
