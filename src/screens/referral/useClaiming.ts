import { useRef, useState } from "react";
import { useSelector } from "react-redux";
import { showVYNAlert } from "~/components/alert";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { ChainId } from "~/core/chainIds";
import { claims, useClaimReferral } from "~/features/referral/useClaimReferral";
import { translate } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import type { ClaimTicket } from "~/services/referralApi";
import { networkInAppSelector } from "~/store/config/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { claimableOf } from "./claimable";

const EXHAUSTED = ["claim amount exceeding available balance", "reward balance too low"];

/** A claim as the sheet shows it. */
type SelectedClaim = ClaimTicket & { isFromPending: boolean };

const text = (key: TextIn<"referralScreen">) => translate(`referralScreen.${key}`);

/** From the press on "Claim" to the money. `onChange`: the list of claims is another one now. */
export function useClaiming(wallet: WalletInfo, reward: string | undefined, onChange: () => void) {
  const network = useSelector(networkInAppSelector);
  const hook = useClaimReferral(network === "testnet" ? ChainId.BSCTESTNET : ChainId.BSCMAINNET, wallet);
  const sheet = useRef<SheetHandle>(null);
  const [order, setOrder] = useState<SelectedClaim>();
  const [gasFee, setGasFee] = useState("0");
  /** Paid according to the chain. The service may learn of it later. */
  const [claimed, setClaimed] = useState<readonly string[]>([]);
  // Presses are faster than the screen.
  const isPreparing = useRef(false);

  const show = async (next: SelectedClaim) => {
    setOrder(next);
    setGasFee(await hook.claimEstimateFee(next));
    sheet.current?.showModal();
  };

  const once = (act: () => Promise<void>) => async () => {
    if (isPreparing.current) return;
    isPreparing.current = true;
    await act().finally(() => {
      isPreparing.current = false;
    });
  };

  return {
    sheet,
    order,
    gasFee,
    isBusy: hook.fetchNonceLoading || hook.claimEstimateFeeLoading || hook.claimLoading,
    isClaimed: (nonce: string) => claimed.includes(nonce),

    claimAll: once(async () => {
      if (claimableOf(reward) === "0") return showVYNAlert("warning", "", text("haveNoBalanceToClaim"), text("ok"));
      const { result, error = "" } = await hook.fetchNonce();
      if (result) {
        // If the user does not confirm it now, it stays in the list of pending claims.
        onChange();
        return show({ ...result, isFromPending: false });
      }
      const reason = EXHAUSTED.includes(error) ? "failToClaimExceedingBalance" : "failToClaim";
      showVYNAlert("error", text("error"), text(reason), text("ok"));
    }),

    /** The ticket is used again: no new one is asked for. */
    claimPending: ({ amount, nonce, signature }: ClaimTicket) =>
      once(() => show({ amount, nonce, signature, isFromPending: true }))(),

    async send() {
      if (!order) return;
      const { amount, nonce, signature } = order;
      const isDone = await claims.start({ amount, nonce, signature, wallet: wallet.address }, async (noteOf) =>
        Boolean(await hook.claim(order, gasFee, noteOf)),
      );
      if (!isDone) return;
      setClaimed((known) => [...known, nonce]);
      onChange();
    },
  };
}
