import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

export interface ChainExplorerConfig {
  id: string;
  title: string;
  shortName: string;
  chainId: number;
  /** What a page or wallet asks for to add the chain. */
  providerParams: {
    chainId: string;
    chainName: string;
    rpcUrls: string[];
    nativeCurrency: { name: string; symbol: string; decimals: number };
    blockExplorerUrls: string[];
  }[];
  /** Page templates below the explorer's url; an empty one means there is no such page. */
  explorer: {
    name: string;
    url: string;
    icon: string;
    blockPath: string;
    addressPath: string;
    contractPath: string;
    contract0Path: string;
    transactionPath: string;
  };
  optionalBridgeUrls?: string[];
  tokenStandard: string;
  nftStandard?: Record<string, string>;
  /** How much of the chain's coin to keep for fees. */
  minForGas?: string;
}

type ConfigMap = Readonly<Record<number, ChainExplorerConfig>>;

interface EvmRow extends Pick<ChainExplorerConfig, "id" | "title" | "shortName" | "chainId"> {
  chainName: string;
  coin: [name: string, symbol: string];
  rpcUrls: string[];
  explorerName: string;
  explorerUrl: string;
  /** Where a request to add the chain names another explorer. */
  listedExplorerUrl?: string;
  pages?: { blockPath: string; contractPath: string };
  /** The letters before "20" and "721". */
  standard?: string;
  hasNftLabels?: boolean;
  minForGas?: string;
  optionalBridgeUrls?: string[];
}

const standard = { blockPath: "/block/{block}", contractPath: "/token/{address}" };
const plural = { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" };
const account = { blockPath: "/block/{block}", contractPath: "/address/{address}" };

const evmConfig = (row: EvmRow): ChainExplorerConfig => ({
  id: row.id,
  title: row.title,
  shortName: row.shortName,
  chainId: row.chainId,
  providerParams: [
    {
      chainId: `0x${row.chainId.toString(16)}`,
      chainName: row.chainName,
      rpcUrls: row.rpcUrls,
      nativeCurrency: { name: row.coin[0], symbol: row.coin[1], decimals: 18 },
      blockExplorerUrls: [row.listedExplorerUrl ?? row.explorerUrl],
    },
  ],
  explorer: {
    name: row.explorerName,
    url: row.explorerUrl,
    icon: `/logos/explorers/${row.explorerName.toLowerCase().replace(" ", "-")}.png`,
    addressPath: "/address/{address}",
    contract0Path: "/address/{address}",
    transactionPath: "/tx/{tx}",
    ...(row.pages ?? standard),
  },
  optionalBridgeUrls: row.optionalBridgeUrls,
  tokenStandard: `${row.standard ?? "ERC"}20`,
  nftStandard:
    row.hasNftLabels === false
      ? undefined
      : { ERC721: `${row.standard ?? "ERC"}721`, ERC1155: `${row.standard ?? "ERC"}1155` },
  minForGas: row.minForGas,
});

const evmConfigs = (rows: EvmRow[]): ConfigMap => Object.fromEntries(rows.map((row) => [row.chainId, evmConfig(row)]));

export const testnetEvmChainConfigs = evmConfigs([
  {
    chainId: ChainId.ROPSTEN,
    id: "ropsten",
    title: "Ethereum Ropsten",
    shortName: "ROP",
    chainName: "Ethereum Testnet Ropsten",
    coin: ["Ropsten Ether", "ROP"],
    rpcUrls: [buildConfig.ROPSTEN_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://ropsten.etherscan.io",
  },
  {
    chainId: ChainId.RINKEBY,
    id: "rinkeby",
    title: "Ethereum Rinkeby",
    shortName: "RIN",
    chainName: "Ethereum Testnet Rinkeby",
    coin: ["Rinkeby Ether", "RIN"],
    rpcUrls: [buildConfig.RINKEBY_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://rinkeby.etherscan.io",
  },
  {
    chainId: ChainId.GORLI,
    id: "gorli",
    title: "Ethereum Görli",
    shortName: "GOR",
    chainName: "Ethereum Testnet Görli",
    coin: ["Görli Ether", "GOR"],
    rpcUrls: [buildConfig.GOERLI_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://goerli.etherscan.io",
  },
  {
    chainId: ChainId.KOVAN,
    id: "kovan",
    title: "Ethereum Kovan",
    shortName: "KOV",
    chainName: "Ethereum Testnet Kovan",
    coin: ["Kovan Ether", "KOV"],
    rpcUrls: ["https://kovan.poa.network"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan.etherscan.io",
  },
  {
    chainId: ChainId.OPTIMISM_KOVAN,
    id: "optimism",
    title: "Optimism Kovan",
    shortName: "OPTK",
    chainName: "Optimism Testnet Kovan",
    coin: ["Ether", "ETH"],
    rpcUrls: ["https://kovan.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan-optimistic.etherscan.io",
  },
  {
    chainId: ChainId.BSCTESTNET,
    id: "binance",
    title: "BNB Chain Testnet",
    shortName: "BNBT",
    chainName: "BNB Chain Testnet",
    coin: ["BNB Token", "BNB"],
    rpcUrls: [
      "https://data-seed-prebsc-1-s1.binance.org:8545",
      "https://data-seed-prebsc-2-s1.binance.org:8545",
      "https://data-seed-prebsc-1-s2.binance.org:8545",
    ],
    explorerName: "BscScan",
    explorerUrl: "https://testnet.bscscan.com",
    standard: "BEP",
  },
  {
    chainId: ChainId.MOONBASE,
    id: "moonbase",
    title: "Moonbase Alpha",
    shortName: "MBASE",
    chainName: "Moonbase Alpha",
    coin: ["Dev", "DEV"],
    rpcUrls: ["https://rpc.api.moonbase.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonbase.moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbase-alpha"],
  },
  {
    chainId: ChainId.KAVA,
    id: "kava",
    title: "Kava Alphanet",
    shortName: "KAVAA",
    chainName: "Kava Alphanet",
    coin: ["Kava", "KAVA"],
    rpcUrls: ["https://evm.evm-alpha.kava.io"],
    explorerName: "Kava",
    explorerUrl: "https://explorer.evm-alpha.kava.io",
    hasNftLabels: false,
  },
  {
    chainId: ChainId.MUMBAI,
    id: "mumbai",
    title: "Polygon Mumbai",
    shortName: "MUM",
    chainName: "Polygon Mumbai",
    coin: ["Matic", "MATIC"],
    rpcUrls: [
      "https://rpc-mumbai.maticvigil.com",
      "https://rpc-mumbai.matic.today",
      "https://matic-mumbai.chainstacklabs.com",
    ],
    explorerName: "Polygonscan",
    explorerUrl: "https://mumbai.polygonscan.com",
  },
  {
    chainId: ChainId.ARBITRUM_TESTNET,
    id: "arbitrum",
    title: "Arbitrum Rinkeby",
    shortName: "ARBR",
    chainName: "Arbitrum Testnet Rinkeby",
    coin: ["Arbitrum Ether", "aETH"],
    rpcUrls: ["https://rinkeby.arbitrum.io/rpc"],
    explorerName: "ARBISCAN",
    explorerUrl: "https://testnet.arbiscan.io",
    listedExplorerUrl: "https://rinkeby-explorer.arbitrum.io",
  },
]);

export const mainnetEvmChainConfigs = evmConfigs([
  {
    chainId: ChainId.ETH,
    id: "ethereum",
    title: "Ethereum Main Network",
    shortName: "ETH",
    chainName: "Ethereum Mainnet",
    coin: ["Ether", "ETH"],
    rpcUrls: ["https://ethereum-rpc.publicnode.com", "https://rpc.ankr.com/eth", "https://1rpc.io/eth"],
    explorerName: "Etherscan",
    explorerUrl: "https://etherscan.io",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.OPTIMISM,
    id: "optimism",
    title: "Optimism Main Network",
    shortName: "OP",
    chainName: "Optimism Mainnet",
    coin: ["Ether", "OETH"],
    rpcUrls: ["https://mainnet.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://optimistic.etherscan.io",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.CRONOS,
    id: "cronos",
    title: "Cronos Main Network",
    shortName: "CRO",
    chainName: "Cronos",
    coin: ["Cronos", "CRO"],
    rpcUrls: ["https://evm.cronos.org"],
    explorerName: "Cronoscan",
    explorerUrl: "https://cronoscan.com",
    standard: "CRC",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.BSCMAINNET,
    id: "binance",
    title: "BNB Main Network",
    shortName: "BNB",
    chainName: "BNB Main Network",
    coin: ["BNB Token", "BNB"],
    rpcUrls: [
      "https://bsc-dataseed.binance.org",
      "https://bsc-dataseed1.binance.org",
      "https://bsc-dataseed1.defibit.io",
      "https://bsc-dataseed1.ninicoin.io",
      "https://bsc-dataseed2.binance.org",
      "https://bsc-dataseed2.defibit.io",
      "https://bsc-dataseed2.ninicoin.io",
      "https://bsc-dataseed3.binance.org",
      "https://bsc-dataseed3.defibit.io",
      "https://bsc-dataseed3.ninicoin.io",
      "https://bsc-dataseed4.binance.org",
      "https://bsc-dataseed4.defibit.io",
      "https://bsc-dataseed4.ninicoin.io",
    ],
    explorerName: "BscScan",
    explorerUrl: "https://bscscan.com",
    standard: "BEP",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.GNOSIS,
    id: "gnosis",
    title: "Gnosis Chain",
    shortName: "GNO",
    chainName: "Gnosis Chain",
    coin: ["xDAI", "xDAI"],
    rpcUrls: ["https://rpc.gnosischain.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://gnosis.blockscout.com",
    pages: plural,
    listedExplorerUrl: "https://gnosisscan.io",
  },
  {
    chainId: ChainId.FUSE,
    id: "fuse",
    title: "Fuse",
    shortName: "FUSE",
    chainName: "Fuse Network",
    coin: ["Fuse Token", "FUSE"],
    rpcUrls: ["https://rpc.fuse.io"],
    explorerName: "Fuse Explorer",
    explorerUrl: "https://explorer.fuse.io",
    pages: plural,
  },
  {
    chainId: ChainId.MATIC,
    id: "polygon",
    title: "Polygon Main Network",
    shortName: "MATIC",
    chainName: "Matic Mainnet",
    coin: ["Matic", "MATIC"],
    rpcUrls: ["https://polygon-rpc.com", "https://rpc-mainnet.matic.quiknode.pro"],
    explorerName: "Polygonscan",
    explorerUrl: "https://polygonscan.com",
    minForGas: "0.1",
  },
  {
    chainId: ChainId.FANTOM,
    id: "fantom",
    title: "Fantom Main Network",
    shortName: "FTM",
    chainName: "Fantom Opera",
    coin: ["Fantom", "FTM"],
    rpcUrls: ["https://rpc.fantom.network", "https://rpc2.fantom.network", "https://rpc3.fantom.network"],
    explorerName: "FTMScan",
    explorerUrl: "https://ftmscan.com",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.BOBAL2,
    id: "boba",
    title: "Boba L2",
    shortName: "BOBA",
    chainName: "Boba L2",
    coin: ["Ethereum", "ETH"],
    rpcUrls: ["https://mainnet.boba.network"],
    explorerName: "Boba",
    explorerUrl: "https://blockexplorer.boba.network",
    pages: plural,
  },
  {
    chainId: ChainId.MOONBEAM,
    id: "moonbeam",
    title: "Moonbeam",
    shortName: "MBEAM",
    chainName: "Moonbeam",
    coin: ["Glimmer", "GLMR"],
    rpcUrls: ["https://rpc.api.moonbeam.network", "https://rpc.ankr.com/moonbeam"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbeam"],
  },
  {
    chainId: ChainId.MOONRIVER,
    id: "moonriver",
    title: "Moonriver",
    shortName: "MOVR",
    chainName: "Moonriver",
    coin: ["Moonriver", "MOVR"],
    rpcUrls: ["https://rpc.api.moonriver.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonriver.moonscan.io",
  },
  {
    chainId: ChainId.MILKOMEDA,
    id: "milkomeda",
    title: "Milkomeda Cardano (C1)",
    shortName: "MMEDA",
    chainName: "Milkomeda Cardano (C1)",
    coin: ["MilkADA", "mADA"],
    rpcUrls: ["https://rpc-mainnet-cardano-evm.c1.milkomeda.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://explorer-mainnet-cardano-evm.c1.milkomeda.com",
  },
  {
    chainId: ChainId.ARBITRUM,
    id: "arbitrum",
    title: "Arbitrum Main Network",
    shortName: "ARB",
    chainName: "Arbitrum One",
    coin: ["Arbitrum Ether", "aETH"],
    rpcUrls: ["https://arb1.arbitrum.io/rpc", "https://rpc.ankr.com/arbitrum"],
    explorerName: "Arbiscan",
    explorerUrl: "https://arbiscan.io",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.AVAXMAINNET,
    id: "avalanche",
    title: "Avalanche Main Network",
    shortName: "AVAX",
    chainName: "Avalanche Mainnet C-Chain",
    coin: ["Avalanche", "AVAX"],
    rpcUrls: ["https://api.avax.network/ext/bc/C/rpc", "https://rpc.ankr.com/avalanche"],
    explorerName: "Snowtrace",
    explorerUrl: "https://snowtrace.io",
    minForGas: "0.01",
  },
  {
    chainId: ChainId.GATHER,
    id: "gather",
    title: "Gather Network",
    shortName: "GTH",
    chainName: "Gather Network",
    coin: ["Gather", "GTH"],
    rpcUrls: ["https://mainnet.gather.network"],
    explorerName: "Gather",
    explorerUrl: "https://explorer.gather.network",
    pages: account,
  },
  {
    chainId: ChainId.HARMONY_ONE,
    id: "harmony",
    title: "Harmony One",
    shortName: "HONE",
    chainName: "Harmony One",
    coin: ["One", "ONE"],
    rpcUrls: ["https://api.harmony.one", "https://rpc.ankr.com/harmony"],
    explorerName: "Harmony",
    explorerUrl: "https://explorer.harmony.one",
    standard: "HRC",
    pages: account,
  },
  {
    chainId: ChainId.BASE,
    id: "base",
    title: "Base Main Network",
    shortName: "Base",
    chainName: "Base Main Network",
    coin: ["ETH", "ETH"],
    rpcUrls: [buildConfig.BASE_CHAIN],
    explorerName: "BaseScan",
    explorerUrl: "https://basescan.org",
    minForGas: "0.01",
  },
]);

export const mainnetNonEvmChainConfigs: ConfigMap = {
  [NonEVMChainId.SOL]: {
    id: "solana",
    title: "Solana Main Network",
    shortName: "SOL",
    chainId: NonEVMChainId.SOL,
    providerParams: [],
    explorer: {
      name: "Solana",
      url: "https://explorer.solana.com",
      icon: "",
      blockPath: "",
      addressPath: "/address/{address}",
      contractPath: "",
      contract0Path: "",
      transactionPath: "/tx/{tx}",
    },
    tokenStandard: "SPL",
    nftStandard: { SPL: "SPL" },
    minForGas: "0.01",
  },
};

export const nonEVMChainConfigs: ConfigMap = { ...mainnetNonEvmChainConfigs };
export const evmChainConfigs: ConfigMap = { ...testnetEvmChainConfigs, ...mainnetEvmChainConfigs };

/** How chains are named and labelled. Not every chain of the wallet is here: pickers leave out those that are not. */
export const chainConfigs: ConfigMap = { ...nonEVMChainConfigs, ...evmChainConfigs };

/** The colour of a chain's badge. */
export const CHAIN_THEME: Readonly<Record<number, string>> = {
  [ChainId.ETH]: "#8C8C8C",
  [ChainId.MATIC]: "#8247E5",
  [ChainId.BSCMAINNET]: "#F3BA2F",
  [ChainId.BSCTESTNET]: "#F3BA2F",
  [ChainId.VYC]: "#D10C78",
  [ChainId.ARBITRUM]: "#96BEDC",
  [ChainId.OPTIMISM]: "#FF0421",
  [ChainId.CRONOS]: "#042B5F",
  [ChainId.AVAXMAINNET]: "#E84143",
  [ChainId.FANTOM]: "#14B6EC",
  [NonEVMChainId.SOL]: "#14DE8A",
  [NonEVMChainId.ADA]: "#011D9C",
  [NonEVMChainId.TRON]: "#DC062B",
  [NonEVMChainId.DOT]: "#E6007A",
  [ChainId.BASE]: "#0052ff",
  [ChainId.ZETA_TESTNET]: "#008b00",
  [ChainId.ZKSYNC]: "#2c3e50",
  [ChainId.SCROLL]: "#eb7106",
  [ChainId.LINEA]: "rgb(97,223,255)",
  [ChainId.BLAST]: "rgb(238, 7, 7)",
  [ChainId.ATLETA_TESTNET]: "rgb(190, 190,238)",
};
