import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { buildConfig } from "~/platform/config";
import { VYN_TOKEN_BY_CHAIN_ID } from "./currencies";
import type { ContractRecordV3, SmartContractRecord } from "./types";

const coinLogo = (listing: number) => `https://s2.coinmarketcap.com/static/img/coins/64x64/${listing}.png`;
const assetLogo = (path: string) =>
  `https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/${path}/logo.png`;
const TETHER = coinLogo(825);

type Row = Pick<SmartContractRecord, "chainId" | "symbol" | "name" | "decimal" | "address" | "url"> &
  Partial<SmartContractRecord>;

/**
 * The default tokens. A maker's token whose contract this build does not know is left out. An id ends in the checksummed
 * address: a row with another form of it names its id, because to hash them all would hold the first screen up.
 */
const tokens = (rows: Row[]): SmartContractRecord[] =>
  rows
    .filter(({ address }) => address !== "")
    .map((row) => ({
      id: `${row.chainId}_${row.address}`,
      balance: "0",
      description: "",
      ...row,
    }));

const VYN_TOKEN = VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCMAINNET]?.address ?? "";

export const SMART_CONTRACTS_MAINET = tokens([
  {
    chainId: ChainId.ETH,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0xdAC17F958D2ee523a2206206994597C13D831ec7",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.BSCMAINNET,
    symbol: "usdt",
    name: "Binance-Peg BSC-USD",
    decimal: 18,
    address: "0x55d398326f99059fF775485246999027B3197955",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.BSCMAINNET,
    symbol: "busd",
    name: "Binance-Peg BUSD",
    decimal: 18,
    address: "0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56",
    url: "https://www.paxos.com/busd",
    logo: coinLogo(4687),
  },
  {
    chainId: ChainId.BSCMAINNET,
    symbol: "vyn",
    name: "VYN Network",
    decimal: 18,
    address: VYN_TOKEN,
    url: buildConfig.WEBSITE_URL,
    logo: buildConfig.VYN_TOKEN_LOGO_URL,
  },
  {
    chainId: ChainId.MATIC,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0xc2132D05D31c914a87C6611C10748AEb04B58e8F",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.FANTOM,
    symbol: "fusdt",
    name: "Tether USD",
    decimal: 6,
    address: "0x049d68029688eAbF473097a2fC38ef61633A3C7A",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.AVAXMAINNET,
    symbol: "USDT.e",
    name: "Tether USD",
    decimal: 6,
    address: "0xc7198437980c041c805A1EDcbA50c1Ce5db95118",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.OPTIMISM,
    symbol: "op",
    name: "Optimism",
    decimal: 18,
    address: "0x4200000000000000000000000000000000000042",
    url: "https://www.optimism.io",
    logo: assetLogo("optimism/info"),
  },
  {
    chainId: ChainId.OPTIMISM,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0x94b008aA00579c1307B0EF2c499aD98a8ce58e58",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.ARBITRUM,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.CRONOS,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0x66e428c3f67a68878562e79A0234c1F83c208770",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: NonEVMChainId.SOL,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: NonEVMChainId.TRON,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t",
    url: "https://tether.to",
    logo: assetLogo("tron/assets/TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t"),
  },
  {
    chainId: NonEVMChainId.TRON,
    symbol: "usdd",
    name: "Decentralized USD",
    decimal: 18,
    address: "TPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn",
    url: "https://usdd.io",
    logo: assetLogo("tron/assets/TPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn"),
  },
  {
    chainId: ChainId.BASE,
    symbol: "USDbC",
    name: "USDbC",
    decimal: 6,
    address: "0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA",
    url: "https://base.org",
    logo: "https://ethereum-optimism.github.io/data/USDC/logo.png",
  },
  {
    chainId: ChainId.ZKSYNC,
    symbol: "USDC",
    name: "USDC",
    decimal: 6,
    id: `${ChainId.ZKSYNC}_0x3355df6D4c9C3035724Fd0e3914dE96A5a83aaf4`,
    address: "0x3355df6d4c9c3035724fd0e3914de96a5a83aaf4",
    url: "https://www.circle.com/usdc",
    logo: coinLogo(3408),
  },
  {
    chainId: ChainId.SCROLL,
    symbol: "usdt",
    name: "Tether USD",
    decimal: 6,
    address: "0xf55BEC9cafDbE8730f096Aa55dad6D22d44099Df",
    url: "https://tether.to",
    logo: TETHER,
  },
  {
    chainId: ChainId.BLAST,
    symbol: "USDB",
    name: "USDB",
    decimal: 18,
    address: "0x4300000000000000000000000000000000000003",
    url: "https://blast.io",
    logo: assetLogo("blast/assets/0x4300000000000000000000000000000000000003"),
  },
]);

export const SMART_CONTRACTS_TESTNET = tokens([
  {
    chainId: ChainId.RINKEBY,
    symbol: "USDT",
    name: "Tether",
    decimal: 18,
    address: "0x06FEF9d36B87A815b44AAb9AebF92e671F61E7B5",
    addressGetPrice: "0xdac17f958d2ee523a2206206994597c13d831ec7",
    description: "Tether token",
    url: "https://tether.to",
  },
  {
    chainId: ChainId.RINKEBY,
    symbol: "TEST",
    name: "Test",
    decimal: 18,
    id: `${ChainId.RINKEBY}_0x9aC2c46d7AcC21c881154D57c0Dc1c55a3139198`,
    address: "0x9ac2c46d7acc21c881154d57c0dc1c55a3139198",
    description: "Test Crosschain",
    url: "",
  },
  {
    chainId: ChainId.RINKEBY,
    symbol: "CAKE",
    name: "Pancake Swap",
    decimal: 18,
    address: "0xADE16A7a6D0520bFD44fB895E13651283e827C29",
    addressGetPrice: "0x7c8161545717a334f3196e765d9713f8042EF338",
    description: "The moon is made of pancakes.",
    url: "https://pancakeswap.finance",
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "BTC",
    name: "BTC",
    decimal: 18,
    address: "0x6ce8dA28E2f864420840cF74474eFf5fD80E65B8",
    url: "https://bitcoin.org",
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "ETH",
    name: "Ethereum",
    decimal: 18,
    address: "0xd66c6B4F0be8CE5b39D52E0Fd1344c389929B378",
    url: "https://ethereum.org",
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "VYN",
    name: "Norvane",
    decimal: 18,
    id: `${ChainId.BSCTESTNET}_${VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCTESTNET]?.address}`,
    address: buildConfig.VYN_TOKEN_BSC_TESTNET,
    addressGetPrice: VYN_TOKEN,
    description: "NORVANE BLOCKCHAIN NETWORK",
    url: buildConfig.WEBSITE_URL,
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "USDT",
    name: "Tether",
    decimal: 18,
    id: `${ChainId.BSCTESTNET}_0x786Ba7a3B3229B0eD707aFf2731DFa4a4E6CB104`,
    address: "0x786ba7a3b3229b0ed707aff2731dfa4a4e6cb104",
    addressGetPrice: "0x55d398326f99059ff775485246999027b3197955",
    description: "Tether token",
    url: "https://tether.to",
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "BUSD",
    name: "Binance USD (BUSD)",
    decimal: 18,
    id: `${ChainId.BSCTESTNET}_0xeD24FC36d5Ee211Ea25A80239Fb8C4Cfd80f12Ee`,
    address: "0xed24fc36d5ee211ea25a80239fb8c4cfd80f12ee",
    addressGetPrice: "0xe9e7cea3dedca5984780bafc599bd69add087d56",
    description: "Binance USD (BUSD)",
    url: "https://www.paxos.com/busd",
  },
  {
    chainId: ChainId.BSCTESTNET,
    symbol: "TEST",
    name: "Test",
    decimal: 18,
    id: `${ChainId.BSCTESTNET}_0xd86bCB7D85163Fbc81756bb9cc22225D6ABCCadB`,
    address: "0xd86bcb7d85163fbc81756bb9cc22225d6abccadb",
    description: "Test Crosschain",
    url: "",
  },
]);

/** The second generation's record. Its address and id follow from the price id, which keeps the address as listed. */
function secondGeneration(
  chainId: number,
  symbol: string,
  name: string,
  decimal: number,
  token_id: string,
  description = "",
): ContractRecordV3[] {
  const listed = token_id.slice(token_id.indexOf("_t") + 2);
  if (!listed) return [];
  const lowerCase = listed.toLowerCase();
  const twin = [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].find(
    (token) => token.chainId === chainId && token.address.toLowerCase() === lowerCase,
  );
  return [
    {
      address: chainId > 0 ? lowerCase : listed,
      chainId,
      decimal,
      description,
      id: `${chainId}_t${lowerCase}`,
      // The maker's other token has no record of the first generation.
      logo: twin ? twin.logo : buildConfig.VYN_TOKEN_LOGO_URL,
      name,
      symbol,
      token_id,
      url: twin?.url ?? buildConfig.WEBSITE_URL,
    },
  ];
}

export const WhiteListContractMainet = [
  ...secondGeneration(1, "usdt", "Tether USD", 6, "c60_t0xdAC17F958D2ee523a2206206994597C13D831ec7"),
  ...secondGeneration(56, "usdt", "Binance-Peg BSC-USD", 18, "c9006_t0x55d398326f99059ff775485246999027b3197955"),
  ...secondGeneration(56, "busd", "Binance-Peg BUSD", 18, "c9006_t0xe9e7cea3dedca5984780bafc599bd69add087d56"),
  ...secondGeneration(56, "vyn", "VYN Network", 18, `c9006_t${VYN_TOKEN}`),
  ...secondGeneration(56, "VUZ", "VUZ Coin", 18, `c9006_t${getCheckSumAddress(buildConfig.VUZ_TOKEN_BSC)}`),
  ...secondGeneration(137, "usdt", "Tether USD", 6, "c966_t0xc2132d05d31c914a87c6611c10748aeb04b58e8f"),
  ...secondGeneration(250, "fusdt", "Tether USD", 6, "c1007_t0x049d68029688eAbF473097a2fC38ef61633A3C7A"),
  ...secondGeneration(43114, "USDT.e", "Tether USD", 6, "c9005_t0xc7198437980c041c805a1edcba50c1ce5db95118"),
  ...secondGeneration(10, "op", "Optimism", 18, "c614_t0x4200000000000000000000000000000000000042"),
  ...secondGeneration(10, "usdt", "Tether USD", 6, "c614_t0x94b008aa00579c1307b0ef2c499ad98a8ce58e58"),
  ...secondGeneration(42161, "usdt", "Tether USD", 6, "c9001_t0xfd086bc7cd5c481dcc9c85ebe478a1c0b69fcbb9"),
  ...secondGeneration(25, "usdt", "Tether USD", 6, "c394_t0x66e428c3f67a68878562e79a0234c1f83c208770"),
  ...secondGeneration(-2, "usdt", "Tether USD", 6, "c501_tEs9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB"),
  ...secondGeneration(-1, "usdt", "Tether USD", 6, "c195_tTR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t"),
  ...secondGeneration(-1, "usdd", "Decentralized USD", 18, "c195_tTPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn"),
  ...secondGeneration(97, "VUZ", "VUZ", 18, `c9006_t${buildConfig.VUZ_TOKEN_BSC_TESTNET.toLowerCase()}`),
  ...secondGeneration(8453, "USDbC", "USDbC", 6, "c614_t0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA"),
  ...secondGeneration(324, "USDC", "USDC", 6, "c804_t0x3355df6d4c9c3035724fd0e3914de96a5a83aaf4"),
  ...secondGeneration(534352, "usdt", "Tether USD", 6, "c534352_t0xf55BEC9cafDbE8730f096Aa55dad6D22d44099Df"),
];

export const WhiteListContractTestnet = [
  ...secondGeneration(97, "BTC", "BTC", 18, "c9006_t0x6ce8da28e2f864420840cf74474eff5fd80e65b8"),
  ...secondGeneration(97, "ETH", "Ethereum", 18, "c9006_t0xd66c6b4f0be8ce5b39d52e0fd1344c389929b378"),
  ...secondGeneration(
    97,
    "VYN",
    "Norvane",
    18,
    `c9006_t${buildConfig.VYN_TOKEN_BSC_TESTNET.toLowerCase()}`,
    "NORVANE BLOCKCHAIN NETWORK",
  ),
];
