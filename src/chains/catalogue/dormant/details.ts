import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { ListedLabels } from "../chain";
import type { ChainExplorerConfig } from "../types";

/** What else an EVM chain's entry in `chainConfigs` lists. */
export interface EvmDetails {
  id: string;
  coin: [name: string, symbol: string];
  rpcUrls: string[];
  explorerName: string;
  explorerUrl: string;
  /** Where a request to add the chain names another explorer. */
  listedExplorerUrl?: string;
  pages?: { blockPath: string; contractPath: string };
  minForGas?: string;
  optionalBridgeUrls?: string[];
}

/**
 * What `chainConfigs` lists beside the labels. Nobody reads it: the nodes that the app asks are in the chains' records, where
 * its links begin with `explorerUrl`. What a swap leaves for fees is decided in `features/swap/aggregator.ts`.
 */
export const details: Readonly<
  Partial<Record<number, EvmDetails | Omit<ChainExplorerConfig, "chainId" | keyof ListedLabels>>>
> = {
  [ChainId.ETH]: {
    id: "ethereum",
    coin: ["Ether", "ETH"],
    rpcUrls: ["https://ethereum-rpc.publicnode.com", "https://rpc.ankr.com/eth", "https://1rpc.io/eth"],
    explorerName: "Etherscan",
    explorerUrl: "https://etherscan.io",
    minForGas: "0.01",
  },
  [ChainId.BSCMAINNET]: {
    id: "binance",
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
    minForGas: "0.01",
  },
  [ChainId.MATIC]: {
    id: "polygon",
    coin: ["Matic", "MATIC"],
    rpcUrls: ["https://polygon-rpc.com", "https://rpc-mainnet.matic.quiknode.pro"],
    explorerName: "Polygonscan",
    explorerUrl: "https://polygonscan.com",
    minForGas: "0.1",
  },
  [ChainId.FANTOM]: {
    id: "fantom",
    coin: ["Fantom", "FTM"],
    rpcUrls: ["https://rpc.fantom.network", "https://rpc2.fantom.network", "https://rpc3.fantom.network"],
    explorerName: "FTMScan",
    explorerUrl: "https://ftmscan.com",
    minForGas: "0.01",
  },
  [ChainId.AVAXMAINNET]: {
    id: "avalanche",
    coin: ["Avalanche", "AVAX"],
    rpcUrls: ["https://api.avax.network/ext/bc/C/rpc", "https://rpc.ankr.com/avalanche"],
    explorerName: "Snowtrace",
    explorerUrl: "https://snowtrace.io",
    minForGas: "0.01",
  },
  [ChainId.OPTIMISM]: {
    id: "optimism",
    coin: ["Ether", "OETH"],
    rpcUrls: ["https://mainnet.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://optimistic.etherscan.io",
    minForGas: "0.01",
  },
  [ChainId.ARBITRUM]: {
    id: "arbitrum",
    coin: ["Arbitrum Ether", "aETH"],
    rpcUrls: ["https://arb1.arbitrum.io/rpc", "https://rpc.ankr.com/arbitrum"],
    explorerName: "Arbiscan",
    explorerUrl: "https://arbiscan.io",
    minForGas: "0.01",
  },
  [ChainId.BASE]: {
    id: "base",
    coin: ["ETH", "ETH"],
    rpcUrls: [buildConfig.BASE_CHAIN],
    explorerName: "BaseScan",
    explorerUrl: "https://basescan.org",
    minForGas: "0.01",
  },
  [ChainId.CRONOS]: {
    id: "cronos",
    coin: ["Cronos", "CRO"],
    rpcUrls: ["https://evm.cronos.org"],
    explorerName: "Cronoscan",
    explorerUrl: "https://cronoscan.com",
    minForGas: "0.01",
  },
  [NonEVMChainId.SOL]: {
    id: "solana",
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
    minForGas: "0.01",
  },
  [ChainId.ROPSTEN]: {
    id: "ropsten",
    coin: ["Ropsten Ether", "ROP"],
    rpcUrls: [buildConfig.ROPSTEN_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://ropsten.etherscan.io",
  },
  [ChainId.GORLI]: {
    id: "gorli",
    coin: ["Görli Ether", "GOR"],
    rpcUrls: [buildConfig.GOERLI_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://goerli.etherscan.io",
  },
  [ChainId.RINKEBY]: {
    id: "rinkeby",
    coin: ["Rinkeby Ether", "RIN"],
    rpcUrls: [buildConfig.RINKEBY_CHAIN],
    explorerName: "Etherscan",
    explorerUrl: "https://rinkeby.etherscan.io",
  },
  [ChainId.BSCTESTNET]: {
    id: "binance",
    coin: ["BNB Token", "BNB"],
    rpcUrls: [
      "https://data-seed-prebsc-1-s1.binance.org:8545",
      "https://data-seed-prebsc-2-s1.binance.org:8545",
      "https://data-seed-prebsc-1-s2.binance.org:8545",
    ],
    explorerName: "BscScan",
    explorerUrl: "https://testnet.bscscan.com",
  },
  [ChainId.MUMBAI]: {
    id: "mumbai",
    coin: ["Matic", "MATIC"],
    rpcUrls: [
      "https://rpc-mumbai.maticvigil.com",
      "https://rpc-mumbai.matic.today",
      "https://matic-mumbai.chainstacklabs.com",
    ],
    explorerName: "Polygonscan",
    explorerUrl: "https://mumbai.polygonscan.com",
  },
  [ChainId.KOVAN]: {
    id: "kovan",
    coin: ["Kovan Ether", "KOV"],
    rpcUrls: ["https://kovan.poa.network"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan.etherscan.io",
  },
  [ChainId.ARBITRUM_TESTNET]: {
    id: "arbitrum",
    coin: ["Arbitrum Ether", "aETH"],
    rpcUrls: ["https://rinkeby.arbitrum.io/rpc"],
    explorerName: "ARBISCAN",
    explorerUrl: "https://testnet.arbiscan.io",
    listedExplorerUrl: "https://rinkeby-explorer.arbitrum.io",
  },
  [ChainId.OPTIMISM_KOVAN]: {
    id: "optimism",
    coin: ["Ether", "ETH"],
    rpcUrls: ["https://kovan.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan-optimistic.etherscan.io",
  },
  [ChainId.MOONBASE]: {
    id: "moonbase",
    coin: ["Dev", "DEV"],
    rpcUrls: ["https://rpc.api.moonbase.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonbase.moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbase-alpha"],
  },
  [ChainId.KAVA]: {
    id: "kava",
    coin: ["Kava", "KAVA"],
    rpcUrls: ["https://evm.evm-alpha.kava.io"],
    explorerName: "Kava",
    explorerUrl: "https://explorer.evm-alpha.kava.io",
  },
  [ChainId.GNOSIS]: {
    id: "gnosis",
    coin: ["xDAI", "xDAI"],
    rpcUrls: ["https://rpc.gnosischain.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://gnosis.blockscout.com",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
    listedExplorerUrl: "https://gnosisscan.io",
  },
  [ChainId.FUSE]: {
    id: "fuse",
    coin: ["Fuse Token", "FUSE"],
    rpcUrls: ["https://rpc.fuse.io"],
    explorerName: "Fuse Explorer",
    explorerUrl: "https://explorer.fuse.io",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
  [ChainId.BOBAL2]: {
    id: "boba",
    coin: ["Ethereum", "ETH"],
    rpcUrls: ["https://mainnet.boba.network"],
    explorerName: "Boba",
    explorerUrl: "https://blockexplorer.boba.network",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
  [ChainId.MOONBEAM]: {
    id: "moonbeam",
    coin: ["Glimmer", "GLMR"],
    rpcUrls: ["https://rpc.api.moonbeam.network", "https://rpc.ankr.com/moonbeam"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbeam"],
  },
  [ChainId.MOONRIVER]: {
    id: "moonriver",
    coin: ["Moonriver", "MOVR"],
    rpcUrls: ["https://rpc.api.moonriver.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonriver.moonscan.io",
  },
  [ChainId.MILKOMEDA]: {
    id: "milkomeda",
    coin: ["MilkADA", "mADA"],
    rpcUrls: ["https://rpc-mainnet-cardano-evm.c1.milkomeda.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://explorer-mainnet-cardano-evm.c1.milkomeda.com",
  },
  [ChainId.GATHER]: {
    id: "gather",
    coin: ["Gather", "GTH"],
    rpcUrls: ["https://mainnet.gather.network"],
    explorerName: "Gather",
    explorerUrl: "https://explorer.gather.network",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
  [ChainId.HARMONY_ONE]: {
    id: "harmony",
    coin: ["One", "ONE"],
    rpcUrls: ["https://api.harmony.one", "https://rpc.ankr.com/harmony"],
    explorerName: "Harmony",
    explorerUrl: "https://explorer.harmony.one",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
};
