// The store's workflow goes on with the pending transfers of all chains itself.

import { resumePayments } from "../resumePayments";

export const cleanAllPendingTransactionsEVM = resumePayments;
export const cleanAllPendingTransactionsVYN = resumePayments;
export const cleanAllPendingTransactionsSolana = resumePayments;
export const cleanAllPendingTransactionsCardano = resumePayments;
export const cleanAllPendingTransactionsTron = resumePayments;
export const cleanAllPendingTransactionsPolkadot = resumePayments;
