/*
 * Joins two sources into one explorer config per chain: the labels on the chain itself and the
 * details kept apart under its id. EVM chains are split into test and main networks and their
 * configs are worked out from short rows, while other chains have theirs merged almost as written.
 * The partial maps are then spread together into chainConfigs, the one to look up any chain in.
 */
import { byChainId } from "./all";
import type { EvmLabels } from "./chain";
import { arbitrumTestnet } from "./chains/arbitrumTestnet";
import { bnbTestnet } from "./chains/bnbTestnet";
import { goerli } from "./chains/goerli";
import { kava } from "./chains/kava";
import { kovan } from "./chains/kovan";
import { moonbase } from "./chains/moonbase";
import { mumbai } from "./chains/mumbai";
import { optimismKovan } from "./chains/optimismKovan";
import { rinkeby } from "./chains/rinkeby";
import { ropsten } from "./chains/ropsten";
import { details, type EvmDetails } from "./dormant/details";
import type { ChainExplorerConfig } from "./types";

/** What a newer chain lists where nobody reads it. */
const NO_DETAILS: EvmDetails = { id: "", coin: ["", ""], rpcUrls: [], explorerName: "", explorerUrl: "" };

/**
 * The chain id is written in hex, as wallets expect: 56 becomes "0x38". A standard of "BEP" gives
 * BEP20, BEP721 and BEP1155. Only the first space of the explorer's name turns into a dash in the
 * icon's file name.
 */
const evmConfig = (chainId: number, labels: EvmLabels, row: EvmDetails): ChainExplorerConfig => ({
  id: row.id,
  title: labels.title,
  shortName: labels.shortName,
  chainId,
  providerParams: [
    {
      chainId: `0x${chainId.toString(16)}`,
      chainName: labels.chainName,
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
    ...(row.pages ?? { blockPath: "/block/{block}", contractPath: "/token/{address}" }),
  },
  optionalBridgeUrls: row.optionalBridgeUrls,
  tokenStandard: `${labels.standard ?? "ERC"}20`,
  nftStandard:
    labels.hasNftLabels === false
      ? undefined
      : { ERC721: `${labels.standard ?? "ERC"}721`, ERC1155: `${labels.standard ?? "ERC"}1155` },
  minForGas: row.minForGas,
});

/**
 * Compared by identity, so these must be the very objects that byChainId hands over; an EVM chain
 * not named here counts as a main network.
 */
const TESTNETS = [ropsten, rinkeby, goerli, kovan, optimismKovan, bnbTestnet, moonbase, kava, mumbai, arbitrumTestnet];

const evmConfigs = (isTestnet: boolean) =>
  byChainId((chain) => {
    const { id, labels } = chain;
    const row = details[id] ?? NO_DETAILS;
    const isEvm = labels && "chainName" in labels && "coin" in row;
    return isEvm && TESTNETS.includes(chain) === isTestnet ? evmConfig(id, labels, row) : undefined;
  });

export const testnetEvmChainConfigs = evmConfigs(true);
export const mainnetEvmChainConfigs = evmConfigs(false);

/**
 * Unlike the EVM maps, this one has no fallback: a chain without details gets no config. Where
 * both sources share a field, the details win.
 */
export const mainnetNonEvmChainConfigs = byChainId(({ id, labels }) => {
  const row = details[id];
  return labels && row && "tokenStandard" in labels && "explorer" in row
    ? { ...labels, ...row, chainId: id }
    : undefined;
});

export const nonEVMChainConfigs = { ...mainnetNonEvmChainConfigs };
export const evmChainConfigs = { ...testnetEvmChainConfigs, ...mainnetEvmChainConfigs };

/** How chains are named and labelled. Not every chain of the wallet is here: pickers leave out those that are not. */
export const chainConfigs = { ...nonEVMChainConfigs, ...evmChainConfigs };

/** The colour of a chain's badge. */
export const CHAIN_THEME = byChainId(({ color }) => color);
