/** What a fresh account must hold, roughly, in SOL; and what the wallet keeps in its own. */
export const SOL_MINIMUM_ACCOUNT_BALANCE = "0.001";
