import type { Hex } from "viem";
import type { PaymentBroadcaster } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { EvmService } from "../service";
import { reviewSameNonce } from "./doublePayments";
import { askAboutLost } from "./lostOutcome";
import { changedNote } from "./nonces";
import { readOwnHistory } from "./ownHistory";
import { sendSigned } from "./sendSigned";

/** The first screen does not need it. */
const loadOutcome = () => import("./transactionOutcome");

/** What `payments/submitAndFollow.ts` needs to send and follow a payment on EVM chains. */
export function broadcasterOf(service: EvmService): PaymentBroadcaster {
  const broadcaster: PaymentBroadcaster = {
    async broadcast({ id, chainId, signedTransaction }) {
      const provider = service.providers[chainId];
      if (provider) await sendSigned(provider, { hash: id as Hex, raw: signedTransaction as Hex });
    },
    async findingOf(transaction) {
      const { askAboutPending } = await loadOutcome();
      return askAboutPending(service, transaction);
    },
    readHistory: readOwnHistory,
    async findingOfLost(transaction) {
      const provider = service.providers[transaction.chainId];
      return provider ? askAboutLost(provider, transaction) : "pending";
    },
    changedNotes: ({ id }, end) => changedNote(id, end),
    onSettled(transaction) {
      service.clearBalanceCache(transaction.chainId);
      attempt(() => reviewSameNonce(broadcaster, transaction));
    },
  };
  return broadcaster;
}
