/** In SOL: about the minimum balance of an account, which the wallet keeps in its own. */
export const SOL_MINIMUM_ACCOUNT_BALANCE = "0.001";
