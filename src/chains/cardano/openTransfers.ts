import { NonEVMChainId } from "~/core/chainIds";
import { readState } from "~/store/access";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { Utxo } from "./client";
import type { Transfer } from "./transaction";
import { valueToAssets } from "./values";

/** What is kept of a signed transfer until the ledger has decided. */
export interface SignedTransfer {
  /** In hex. */
  bytes: string;
  lastSlot: number;
  /** The names of its inputs. */
  spent: string[];
  /** What returns to the wallet. */
  change: Utxo[];
}

export const nameOf = ({ tx_hash, output_index }: Omit<Utxo, "amount">) => `${tx_hash}#${output_index}`;

export const inputNames = ({ inputs }: Transfer) =>
  inputs.map(({ input }) => nameOf({ tx_hash: input.transactionId, output_index: input.index }));

export const keep = (transfer: Transfer, id: string, bytes: string): SignedTransfer => ({
  bytes,
  lastSlot: transfer.lastSlot,
  spent: inputNames(transfer),
  change: transfer.outputs.slice(1).map(({ amount }, at) => ({
    tx_hash: id,
    output_index: at + 1,
    amount: valueToAssets(amount).map(({ unit, quantity }) => ({ unit, quantity })),
  })),
});

/** The transfers of a wallet, which is named by its EVM address, whose end the ledger has not told yet. */
export const openTransfers = (wallet: string) =>
  reactiveTransactionSelector(readState(), wallet, NonEVMChainId.ADA).flatMap(
    ({ id, status, signedTransaction }): (SignedTransfer & { id: string })[] =>
      status === "pending" && signedTransaction ? [{ id, ...JSON.parse(signedTransaction) }] : [],
  );

/**
 * What a wallet can spend. The ledger lists what stands in blocks: there, outputs that a transfer on its way has spent
 * are still to be had, and its change is not.
 */
export function spendable(wallet: string, listed: Utxo[]) {
  const open = openTransfers(wallet);
  const taken = new Set(open.flatMap(({ spent }) => spent));
  const known = new Set(listed.map(nameOf));
  return {
    settled: listed.filter((one) => !taken.has(nameOf(one))),
    expected: open.flatMap(({ change }) => change).filter((one) => !taken.has(nameOf(one)) && !known.has(nameOf(one))),
  };
}
