import { createAppSelector, createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";
import { constructKey } from "./constructKey";
import type { TrackedTransaction } from "./state";

const list = (state: RootState, wallet: string, chainId: number, tokenAddress?: string) => {
  if (!wallet) return undefined;
  const key = constructKey(chainId, tokenAddress);
  const { transactions, transactionIds, pendingTransactionIds } = state.reactiveTransaction;
  return {
    // The ids first: they tell two states apart at once, the records only after a walk through all of them.
    pending: pendingTransactionIds[wallet]?.[key] ?? [],
    settled: transactionIds[wallet]?.[key] ?? [],
    records: transactions[wallet]?.[key] ?? {},
    current: state.config.network,
  };
};

/** A list's transfers as stored, the pending ones first. */
export const reactiveTransactionSelector = createAppSelector([list], (open): TrackedTransaction[] => {
  if (!open) return [];
  const { records, pending, settled, current } = open;
  const transfers = Array.from(new Set([...pending, ...settled]), (id) => records[id]);
  return transfers.filter((transfer) => transfer !== undefined).filter(({ network = current }) => network === current);
});

export const reactiveStateQuerySelector = createFieldSelector((state) => state.reactiveTransaction.stateQuery);

/** For the clean-up: a selector of a wallet's pending transfers, list by list. */
export const reactivePendingTransactionIdsByKey = (wallet: string) =>
  createAppSelector([(state: RootState) => state.reactiveTransaction.pendingTransactionIds], (pending) =>
    Object.entries((wallet && pending[wallet]) || {})
      .filter(([, ids]) => ids.length > 0)
      .map(([key, ids]) => ({ key, ids })),
  );

// Agreed names that nothing in the app calls

const common = ({ from, to, value, fee, status }: TrackedTransaction) => ({ from, to, value, fee, status });

// The other families' screens merge these with the history that they load, hence its form.

/** What the families' forms have in common. The field that holds the transfer's id differs. */
export type ChainTransferItem = Pick<TrackedTransaction, "from" | "to" | "value" | "fee" | "blockTime" | "status">;

const itemOf = (one: TrackedTransaction): ChainTransferItem => ({ ...common(one), blockTime: one.blockTime });

export const solanaItemOf = (one: TrackedTransaction) => ({ ...itemOf(one), signatures: one.hashes });
export const cardanoItemOf = (one: TrackedTransaction) => ({ ...itemOf(one), transactionHash: one.hashes[0] });
export const polkadotItemOf = (one: TrackedTransaction) => ({ ...itemOf(one), hashes: one.hashes });
export const tronItemOf = (one: TrackedTransaction) => ({
  ...polkadotItemOf(one),
  isContractInteraction: one.extraInfo !== undefined,
});

export const solanaReactiveTransactionSelector = createAppSelector([reactiveTransactionSelector], (transfers) =>
  transfers.map(solanaItemOf),
);

export const vynReactiveTransactionSelector = createAppSelector([reactiveTransactionSelector], (transfers) =>
  transfers.map((one) => ({
    ...common(one),
    type: one.contractInfo ? "asset" : "native",
    createdAt: { blockTime: one.blockTime },
    extrinsicHash: one.hashes[0],
  })),
);

export const cardanoReactiveTransactionSelector = createAppSelector([reactiveTransactionSelector], (transfers) =>
  transfers.map(cardanoItemOf),
);

export const tronReactiveTransactionSelector = createAppSelector([reactiveTransactionSelector], (transfers) =>
  transfers.map(tronItemOf),
);

export const polkadotReactiveTransactionSelector = createAppSelector([reactiveTransactionSelector], (transfers) =>
  transfers.map(polkadotItemOf),
);
