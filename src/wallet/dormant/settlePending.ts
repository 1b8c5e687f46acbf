// Dormant: no screen uses this yet. The store's workflow goes on with the pending transfers of all chains itself.

import { settlePending } from "../settlePending";

export const cleanAllPendingTransactionsEVM = settlePending;
export const cleanAllPendingTransactionsVYN = settlePending;
export const cleanAllPendingTransactionsSolana = settlePending;
export const cleanAllPendingTransactionsCardano = settlePending;
export const cleanAllPendingTransactionsTron = settlePending;
export const cleanAllPendingTransactionsPolkadot = settlePending;
