/*
 * Takes a referral reward from the service's signed ticket to a contract call on the chain. The
 * ticket that `fetchNonce` returns goes into `claimEstimateFee` and then into `claim`, and both
 * build the same request from it, so the quote is for the call that is sent. The hook keeps no
 * ticket: its caller carries ticket and fee from step to step. Each step runs inside `during`,
 * which keeps its loading flag and turns most errors into a plain fallback value.
 */
import { BigNumber } from "bignumber.js";
import { useState } from "react";
import type { EvmRequest, NoteOf } from "~/chains/evm/types";
import { formatBigNumber, formatNumbericWithDecimals, readDecimal, toUnits } from "~/core/amounts";
import { callContract } from "~/features/contractCalls/callContract";
import { EndUnknown, followedCalls } from "~/features/contractCalls/followedCalls";
import { withReferralLogin } from "~/keys/withReferralLogin";
import { Declined } from "~/payments/feeLimit";
import { saveLogOnSentry } from "~/services/crashLog";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import type { ClaimTicket } from "~/services/referralApi";
import { readState, staticDispatch } from "~/store/access";
import { fetchReferralInfo } from "~/store/referral/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { VYNController } from "~/wallet/controller";
import { useNativeToken } from "../contractCalls/chainHooks";
import { claimContractOf, REFERRAL_CLAIM_ABI } from "./claimContract";

/**
 * The network is read at each call. BigInt throws on a nonce that is no whole number, which
 * `during` then turns into the step's fallback.
 */
function requestFor({ amount, nonce, signature }: ClaimTicket): EvmRequest | undefined {
  const to = claimContractOf(readState().config.network);
  const args = [toUnits(amount), BigInt(nonce), signature];
  // A build without a contract address gives no request, so the fee stays "0" and the claim ends
  // as "" with nothing sent.
  return to ? { to, call: { abi: REFERRAL_CLAIM_ABI, functionName: "claimPayment", args } } : undefined;
}

/** As the chain counts it: a digit more than the token has would be no amount at all. */
const toTokenDigits = (amount?: string) =>
  readDecimal(amount)?.decimalPlaces(18, BigNumber.ROUND_HALF_UP).toFixed() ?? "";

/** A claim as the user has confirmed it. */
interface ConfirmedClaim extends ClaimTicket {
  wallet: string;
}

/**
 * Wallet and nonce together name a claim, as in "0xA 7", so another wallet or a new ticket counts
 * as a different one. The rewards are fetched again only after a success, while the notification
 * tells of both ends.
 */
export const claims = followedCalls<ConfirmedClaim>(
  "referralClaim",
  ({ wallet, nonce }) => `${wallet} ${nonce}`,
  ({ amount }, isDone) => {
    if (isDone) staticDispatch(fetchReferralInfo());
    LocalNotifications.referralClaimNotification(isDone, amount, "BUSD");
  },
);

/** A claim of rewards in three steps: the service's ticket, what it costs, and the payment. Each for this wallet alone. */
export function useClaimReferral(chainId: number, wallet: WalletInfo) {
  const [running, setRunning] = useState({ nonce: false, fee: false, claim: false });
  const coin = useNativeToken(chainId);

  async function during<Answer>(step: keyof typeof running, act: () => Promise<Answer>, otherwise: Answer) {
    // Built from the current flags, so steps that overlap do not undo each other's.
    setRunning((now) => ({ ...now, [step]: true }));
    try {
      return await act();
    } catch (error) {
      // These two reach the caller unlogged: as "" they could not be told from a claim that simply
      // failed.
      if (error instanceof Declined || error instanceof EndUnknown) throw error;
      saveLogOnSentry(`claim - ${step} - ${error}`);
      return otherwise;
    } finally {
      // Runs for rethrown errors too, so no step is left loading.
      setRunning((now) => ({ ...now, [step]: false }));
    }
  }

  return {
    fetchNonceLoading: running.nonce,
    claimEstimateFeeLoading: running.fee,
    claimLoading: running.claim,

    /** The ticket, or the service's reason for refusing it, which may be "". */
    fetchNonce: () =>
      during<{ result?: ClaimTicket; error?: string }>(
        "nonce",
        async () => {
          const { ok, data } = await withReferralLogin(wallet, (api) => api.claim());
          // `Object` turns null or undefined into an empty object, which can be taken apart
          // without throwing. A plain string has none of these fields and is used as the reason
          // below.
          const { amount, nonce, signature, error } = Object(data) as Partial<ClaimTicket> & { error?: string };
          // The amount is rounded to 18 places here, before anything uses it:
          // 0.0000000000000000005 becomes 0.000000000000000001.
          if (ok && nonce && signature) return { result: { amount: toTokenDigits(amount), nonce, signature } };
          return { error: error ?? (typeof data === "string" ? data : "") };
        },
        { error: "" },
      ),

    /** In the chain's coin; "0" when it is not known. */
    claimEstimateFee: (ticket: ClaimTicket) =>
      during(
        "fee",
        async () => {
          const service = VYNController.getWalletController();
          const request = requestFor(ticket);
          if (!service || !request) return "0";
          const { fee } = await service.quote(chainId, request, wallet.address);
          return formatNumbericWithDecimals(formatBigNumber(fee, coin?.decimals), coin?.decimals);
        },
        "0",
      ),

    /** The hash once the claim is in a block, or "". `shownFee` as `claimEstimateFee` gave it. */
    claim: (ticket: ClaimTicket, shownFee = "0", noteOf?: NoteOf) =>
      during(
        "claim",
        async () => {
          const service = VYNController.getWalletController();
          const request = requestFor(ticket);
          if (!service || !request) return "";
          // "0" stands for a fee that was not known and is passed on as undefined, not as a fee of
          // nothing. The shown text may have grouping commas: "1,234.5" goes on as "1234.5".
          const agreed = {
            from: wallet.address,
            shownFee: shownFee === "0" ? undefined : shownFee.replaceAll(",", ""),
          };
          return callContract(service, chainId, request, agreed, [], noteOf);
        },
        "",
      ),
  };
}
