import { NonEVMChainId } from "~/core/chainIds";
import { readState } from "~/store/access";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { CardanoClient, Utxo } from "./client";
import type { UtxoEntry } from "./outputs";
import type { Transfer } from "./transaction";
import { assetsToValue, valueToAssets } from "./values";

/** What is stored of a signed transfer until the ledger has decided. */
export interface SignedTransfer {
  /** In hex. */
  bytes: string;
  lastSlot: number;
  /** In lovelace. Missing in notes of earlier releases. */
  fee?: string;
  /** The block height at signing: it can only be in a higher block. */
  height: number;
  /** The names of its inputs. */
  spent: string[];
  /** The outputs that return to the wallet. */
  change: Utxo[];
}

export const nameOf = ({ tx_hash, output_index }: Omit<Utxo, "amount">) => `${tx_hash}#${output_index}`;

/** For the outputs at an address: as a transfer spends them. */
export const entryAt =
  (address: Uint8Array) =>
  ({ tx_hash, output_index, amount }: Utxo): UtxoEntry => ({
    input: { transactionId: tx_hash, index: output_index },
    output: { address, amount: assetsToValue(amount) },
  });

export const inputNames = ({ inputs }: Transfer) =>
  inputs.map(({ input }) => nameOf({ tx_hash: input.transactionId, output_index: input.index }));

export const toSignedTransfer = (transfer: Transfer, id: string, bytes: string, height: number): SignedTransfer => ({
  bytes,
  height,
  lastSlot: transfer.lastSlot,
  fee: String(transfer.fee),
  spent: inputNames(transfer),
  change: transfer.outputs.slice(1).map(({ amount }, at) => ({
    tx_hash: id,
    output_index: at + 1,
    amount: valueToAssets(amount).map(({ unit, quantity }) => ({ unit, quantity })),
  })),
});

type PendingTransfer = SignedTransfer & { id: string };

/** The pending transfers of a wallet, which is named by its EVM address. */
const pendingTransfers = (wallet: string) =>
  reactiveTransactionSelector(readState(), wallet, NonEVMChainId.ADA).flatMap(
    ({ id, status, signedTransaction }): PendingTransfer[] =>
      status === "pending" && signedTransaction ? [{ id, ...JSON.parse(signedTransaction) }] : [],
  );

/**
 * Those that can still get into a block: they are not expired, and their inputs are unspent. The others are only
 * waiting to be called failed, and do not lock any outputs.
 */
function aliveOf(pending: PendingTransfer[], listed: Utxo[], slot: number): PendingTransfer[] {
  const there = new Set(listed.map(nameOf));
  const alive: PendingTransfer[] = [];
  const isNext = (one: PendingTransfer) =>
    !alive.includes(one) && one.lastSlot >= slot && one.spent.every((input) => there.has(input));
  // A transfer may spend the change of another one.
  for (let next = pending.find(isNext); next; next = pending.find(isNext)) {
    alive.push(next);
    for (const change of next.change) there.add(nameOf(change));
  }
  return alive;
}

/**
 * The outputs that a wallet can spend. The ledger knows only mined transfers, so the inputs of pending ones are removed
 * from its list, and their change is added.
 */
export async function findSpendable(client: CardanoClient, wallet: string, address: string) {
  const pending = pendingTransfers(wallet);
  const [listed, slot] = await Promise.all([
    client.utxosOf(address),
    pending.length ? client.latestBlock().then((block) => block.slot) : 0,
  ]);
  const alive = aliveOf(pending, listed, slot);
  const taken = new Set(alive.flatMap(({ spent }) => spent));
  const known = new Set(listed.map(nameOf));
  const isFree = (one: Utxo) => !taken.has(nameOf(one));
  const settled = listed.filter(isFree);
  const expected = alive.flatMap(({ change }) => change).filter((one) => isFree(one) && !known.has(nameOf(one)));
  return { settled, expected, alive: alive.map(({ id }) => id) };
}
