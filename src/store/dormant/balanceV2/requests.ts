// What the workflow of the second generation is asked for. The first screen, which loads the state, does without it.

export const GET_LIST_NATIVE_BALANCE = "saga/getListNativeBalanceWallet";
export const GET_LIST_TOKEN_BALANCE = "saga/getListTokenBalanceWallet";

/** Asks for the main wallet's coins on every chain. */
export const sagaGetListNativeBalance = () => ({ type: GET_LIST_NATIVE_BALANCE }) as const;

/** Asks for its tokens. */
export const sagaGetListBalanceContract = () => ({ type: GET_LIST_TOKEN_BALANCE }) as const;

// Agreed names that nothing in the app calls

export const sagaGetBalanceContract = () => ({ type: "saga/getBalanceContract" }) as const;
export const sagaGetBalanceNative = () => ({ type: "saga/getBalanceNative" }) as const;
export const sagaGetPriceTokenInApp = () => ({ type: "saga/getPriceCrypto" }) as const;
