import { NFT_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { chainConfigs } from "~/chains/catalogue/labels";
import type { Network } from "~/chains/catalogue/types";

/** The chains from which an NFT can be imported, as the pickers show them. */
export const importChains = (network: Network) =>
  NFT_CHAIN_IDS[network].imported.flatMap((chainId) => {
    const config = chainConfigs[chainId];
    const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol ?? "";
    return config ? [{ chainId, name: config.title, protocol: config.shortName, symbol }] : [];
  });
