/*
 * Asks for confirmation before a referral reward is claimed, listing the amount, the full
 * receiving address and the network fee. It calculates and sends nothing itself: the figures come
 * in as props, and a yes is passed to onConfirm.
 */
import type { Ref } from "react";
import { BigAmount } from "~/components/BigAmount";
import { Caution } from "~/components/Caution";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { QuestionSheet } from "~/components/sheets/QuestionSheet";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";

type ConfirmClaimProps = {
  ref?: Ref<SheetHandle>;
  address: string;
  /** In BUSD. */
  amount: string;
  /** In BNB; "0" when it is not known. */
  gasFee: string;
  /**
   * Adds a caution to the sheet; the amounts are shown the same way in either case.
   */
  isFromPending: boolean;
  /** The sheet closes without waiting for it. */
  onConfirm: () => void;
};

/** Shows which reward goes where and what that costs, and has it confirmed. */
export function ConfirmClaimModalRef({ ref, onConfirm, ...claim }: ConfirmClaimProps) {
  const { t } = useTranslation();
  const text = (key: TextIn<"referralScreen">) => t(`referralScreen.${key}`);
  // The fee may arrive with thousands separators, which are removed before formatting: "1,234.5"
  // becomes "1234.5". A fee of "0" is shown as a dash, so that an unknown fee does not look like a
  // free claim.
  return (
    <QuestionSheet ref={ref} texts="referralScreen" onConfirm={onConfirm}>
      <BigAmount label={text("amount")} amount={`${formatNumbericWithDecimals(claim.amount, 6)} BUSD`} />
      <FullAddress label={text("receiveAddress")}>{claim.address}</FullAddress>
      <DetailRow label={text("fee")}>
        {claim.gasFee === "0" ? "–" : `${formatNumbericWithDecimals(claim.gasFee.replaceAll(",", ""), 6)} BNB`}
      </DetailRow>
      {claim.isFromPending && <Caution>{text("pendingWarning")}</Caution>}
    </QuestionSheet>
  );
}
