/**
 * The wallet's chain ids: EVM chains carry their EIP-155 number, the VYN chain is 0, the other families are negative.
 * Never test an id for truth: 0 is a chain.
 */
export enum ChainId {
  VYC = 0,
  ETH = 1,
  ROPSTEN = 3,
  RINKEBY = 4,
  GORLI = 5,
  KOVAN = 42,
  MATIC = 137,
  MUMBAI = 80001,
  BSCTESTNET = 97,
  BSCMAINNET = 56,
  AVAXTESTNET = 43113,
  AVAXMAINNET = 43114,
  FANTOM = 250,
  CRONOSTESTNET = 338,
  CRONOS = 25,
  ARBITRUM = 42161,
  ARBITRUM_TESTNET = 421611,
  BTTC = 199,
  VELAS = 106,
  AURORA = 1313161554,
  OASIS = 42262,
  OPTIMISM = 10,
  OPTIMISM_KOVAN = 69,
  GNOSIS = 100,
  FUSE = 122,
  BOBAL2 = 288,
  MOONBEAM = 1284,
  MOONRIVER = 1285,
  MILKOMEDA = 2001,
  GATHER = 192837465,
  HARMONY_ONE = 1666600000,
  MOONBASE = 1287,
  KAVA = 2221,
  CELO = 42220,
  BASE = 8453,
  ZETA_TESTNET = 7001,
  ZKSYNC = 324,
  ZKSYNC_TESTNET = 280,
  SCROLL = 534352,
  SCROLL_TESTNET = 534351,
  // Not the network's real number: stored keys know this one, and only the chain catalogue converts it.
  BLAST = 238,
  LINEA = 59144,
  ATLETA_TESTNET = 2340,
}

export enum NonEVMChainId {
  VYC = 0,
  TRON = -1,
  SOL = -2,
  ADA = -3,
  DOT = -4,
}

export const isChainId = (id: number) => id in ChainId;
export const isNonEVMChainId = (id: number) => id in NonEVMChainId;

/** Above it, signing arithmetic on the chain id would leave the exact integers. */
export const MAX_SAFE_CHAIN_ID = 4503599627370476;

/** A web page proposes a chain id in hex, without leading zeros. */
export const isPrefixedFormattedHexString = (value: unknown) =>
  typeof value === "string" && /^0x[1-9a-f][\da-f]*$/i.test(value);

/** Whether the number can be a chain id. */
export const isSafeChainId = (id: number) => Number.isSafeInteger(id) && id > 0 && id <= MAX_SAFE_CHAIN_ID;

// Agreed names that nothing in the app calls

/** The numbers of `ChainId` and `NonEVMChainId`, under the names of the network providers, with Sui besides. */
export enum ChainIds {
  ETH = 1,
  ROPSTEN = 3,
  RINKEBY = 4,
  GOERLI = 5,
  OPTIMISM = 10,
  CRONOS = 25,
  KOVAN = 42,
  BSC_MAINNET = 56,
  OPTIMISM_KOVAN = 69,
  BSC_TESTNET = 97,
  GNOSIS = 100,
  VELAS = 106,
  FUSE = 122,
  POLYGON = 137,
  BTTC = 199,
  FANTOM = 250,
  BOBAL2 = 288,
  ZKSYNC = 324,
  CRONOS_TESTNET = 338,
  OPTIMISM_GOERLI = 420,
  MOONBEAM = 1284,
  MOONRIVER = 1285,
  MOONBASE_ALPHA = 1287,
  MILKOMEDA = 2001,
  KAVA = 2221,
  ZETA_TESTNET = 7001,
  BASE = 8453,
  GNOSIS_CHIADO = 10200,
  FOUNDRY = 31337,
  ARBITRUM = 42161,
  ARBITRUM_NOVA = 42170,
  CELO = 42220,
  OASIS = 42262,
  AVAX_FUJI = 43113,
  AVAX_MAINNET = 43114,
  POLYGON_MUMBAI = 80001,
  ARBITRUM_RINKEBY = 421611,
  SCROLL = 534352,
  GATHER = 192837465,
  AURORA = 1313161554,
  HARMONY_ONE = 1666600000,
  VYC = 0,
  TRON = -1,
  SOLANA = -2,
  CARDANO = -3,
  POLKADOT = -4,
  SUI = -5,
}
