import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { byChainId } from "./all";
import type { Chain, MainEvmChain } from "./chain";
import { arbitrum } from "./chains/arbitrum";
import { atletaTestnet } from "./chains/atletaTestnet";
import { avalanche } from "./chains/avalanche";
import { base } from "./chains/base";
import { blast } from "./chains/blast";
import { bnb } from "./chains/bnb";
import { bnbTestnet } from "./chains/bnbTestnet";
import { cardano } from "./chains/cardano";
import { cronos } from "./chains/cronos";
import { ethereum } from "./chains/ethereum";
import { fantom } from "./chains/fantom";
import { goerli } from "./chains/goerli";
import { linea } from "./chains/linea";
import { optimism } from "./chains/optimism";
import { polkadot } from "./chains/polkadot";
import { polygon } from "./chains/polygon";
import { rinkeby } from "./chains/rinkeby";
import { ropsten } from "./chains/ropsten";
import { scroll } from "./chains/scroll";
import { scrollTestnet } from "./chains/scrollTestnet";
import { solana } from "./chains/solana";
import { tron } from "./chains/tron";
import { vyn } from "./chains/vyn";
import { zetaTestnet } from "./chains/zetaTestnet";
import { zkSync } from "./chains/zkSync";
import { zkSyncTestnet } from "./chains/zkSyncTestnet";
import type { ChainRecord, Network } from "./types";

/**
 * A chain whose node this build does not know is missing: the node names the chain, and two records without one
 * would be the same chain to a wallet's settings.
 */
const listed = (network: Network, chains: Chain[]): ChainRecord[] =>
  chains.flatMap(({ id, type = "evm", [network]: record }) =>
    record?.rpcUrl ? [{ ...record, chainId: id, type, contracts: [] }] : [],
  );

/** The order counts: an installed app takes a changed order for a new list. */
const mainet: Chain[] = [
  ethereum,
  bnb,
  polygon,
  fantom,
  avalanche,
  optimism,
  arbitrum,
  base,
  cronos,
  solana,
  cardano,
  polkadot,
  tron,
  zkSync,
  scroll,
  zetaTestnet,
  blast,
  linea,
  atletaTestnet,
];

export const CHAINS_SUPPORT_MAINET = listed("mainet", mainet);

export const CHAINS_SUPPORT_TESTNET = listed("testnet", [
  ropsten,
  goerli,
  rinkeby,
  bnbTestnet,
  vyn,
  polygon,
  solana,
  tron,
  polkadot,
  zkSyncTestnet,
  scrollTestnet,
]);

/** Those of some chains of the main network whose nodes this build knows. */
export const inThisBuild = (chainIds: number[]) =>
  chainIds.filter((id) => CHAINS_SUPPORT_MAINET.some(({ chainId }) => chainId === id));

const mainEvmChains: MainEvmChain[] = [bnb, ethereum, polygon, arbitrum, optimism, cronos, avalanche, fantom];

/**
 * The EVM chains on which the app swaps, takes NFTs in, finds allowances and serves pages. Each of these adds chains of
 * its own.
 */
export const MAIN_EVM_CHAIN_IDS: readonly number[] = inThisBuild(mainEvmChains.map(({ id }) => id));

/** The chains that a page may switch to. */
export const PAGE_CHAIN_IDS: readonly number[] = inThisBuild([
  ...mainet.map(({ id }) => id).filter((id) => MAIN_EVM_CHAIN_IDS.includes(id)),
  ChainId.BASE,
]);

/**
 * What a new wallet starts with; every other chain starts switched off, as does a chain that a later release adds.
 */
export const WHITELIST_CHAINS = byChainId(({ isOnAtFirst }) => isOnAtFirst);

/** The NFTs on `found` are found by themselves; those on other `imported` chains can be added by hand. */
export const NFT_CHAIN_IDS: Record<Network, Record<"found" | "imported", number[]>> = {
  mainet: {
    found: inThisBuild([ChainId.ETH, ChainId.BSCMAINNET, ChainId.MATIC, NonEVMChainId.SOL]),
    imported: inThisBuild([...MAIN_EVM_CHAIN_IDS, NonEVMChainId.SOL]),
  },
  testnet: { found: [ChainId.GORLI, NonEVMChainId.SOL], imported: [ChainId.GORLI, NonEVMChainId.SOL] },
};

/** The names by which the list service of NFTs knows the chains. It knows more of them than are asked about. */
export const LIST_CHAIN_SUPPORT_NFT = byChainId(({ nftName }) => nftName);
