import { ADDRESS_TYPE } from "~/core/cardanoAddress";

const HARD_DERIVATION_START = 2 ** 31;

export const CARDANO_CONSTANTS = {
  /** The unit of ADA in lists of assets. */
  LOVELACE: "lovelace",
  DECIMAL_PLACES_IN_ADA: 6,
  LOVELACES_PER_ADA: 1_000_000,
  HARD_DERIVATION_START,
  WALLET_TYPE_PURPOSE: { BIP44: HARD_DERIVATION_START + 44, CIP1852: HARD_DERIVATION_START + 1852 },
  COIN_TYPES: { CARDANO: HARD_DERIVATION_START + 1815 },
  ACCOUNT_INDEX: 0,
  CHAIN_DERIVATIONS: { EXTERNAL: 0, INTERNAL: 1, CHIMERIC_ACCOUNT: 2 },
  BIP44_DERIVATION_LEVELS: { ROOT: 0, PURPOSE: 1, COIN_TYPE: 2, ACCOUNT: 3, CHAIN: 4, ADDRESS: 5 },
  STAKING_KEY_INDEX: 0,
  ADDRESS_TYPE_TO_CHANGE: { External: 0, Internal: 1 },
  HASKELL_SHELLEY_CHAIN_NETWORK_ID_TESTNET: 0,
  HASKELL_SHELLEY_CHAIN_NETWORK_ID: 1,
  /** For how many slots, that is seconds, a transfer is valid. */
  INVALID_HEREAFTER: 21_600,
  ADDRESS_TYPE,
};

// Agreed names that nothing in the app calls

/** The network providers know them by this name. */
export { CARDANO_CONSTANTS as Cardano_Constant };
