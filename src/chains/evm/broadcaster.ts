import type { Hex } from "viem";
import type { Broadcaster } from "~/wallet/paymentTypes";
import { broadcastTo } from "./broadcast";
import { readOwnHistory } from "./history";
import { findLostOutcome } from "./lostOutcome";
import { noteAtEnd } from "./nonces";
import type { EvmService } from "./service";
import { findOutcome } from "./transactionOutcome";

/** What `wallet/payments.ts` needs to send and follow a payment on EVM chains. */
export const broadcasterOf = (service: EvmService): Broadcaster => ({
  async broadcast({ id, chainId, signedTransaction }) {
    const provider = service.providers[chainId];
    if (provider) await broadcastTo(provider, { hash: id as Hex, raw: signedTransaction as Hex });
  },
  outcomeOf: (transaction) => findOutcome(service, transaction),
  readHistory: readOwnHistory,
  outcomeOfLost: (transaction) => findLostOutcome(service, transaction),
  notesAtEnd: ({ id }, end) => noteAtEnd(id, end),
  onSettled: ({ chainId }) => service.clearBalanceCache(chainId),
});
