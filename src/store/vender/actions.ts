/*
 * Defines the messages between screens, the vendor workflow and the vendor reducer. The two
 * requests start sagas, and the success action carries a fetched list into the state.
 */
import type { VenderInfo } from "./state";

export const FETCH_CRYPTO_SUPPORT_BY_VENDER = "FETCH_CRYPTO_SUPPORT_BY_VENDER";
export const FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS = "FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS";
export const FETCH_DETAIL_TRANSACTION_VENDER = "FETCH_DETAIL_TRANSACTION_VENDER";

/** Asks the workflows what the vendor sells. */
export const fetchCryptoSupportByVender = (vender: string) =>
  ({ type: FETCH_CRYPTO_SUPPORT_BY_VENDER, payload: { data: { vender } } }) as const;

/**
 * The list travels with its own `id`, which the reducer uses as the key to file it under.
 */
export const fetchCryptoSupportByVenderSuccess = (data: VenderInfo) =>
  ({ type: FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS, payload: { data } }) as const;

/** Asks the workflows how a purchase stands. */
export const fetchTransactionInfoVender = (transactionId: string) =>
  ({ type: FETCH_DETAIL_TRANSACTION_VENDER, payload: { data: { transactionId } } }) as const;

/**
 * The requests are left out because the reducer changes nothing on them.
 */
export type VenderAction = ReturnType<typeof fetchCryptoSupportByVenderSuccess>;
