import { MAIN_EVM_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { chainConfigs } from "~/chains/catalogue/explorers";
import { ChainId, NonEVMChainId } from "~/core/chainIds";

const MAINNET_SUPPORTED_CHAIN_IDS = [...MAIN_EVM_CHAIN_IDS, NonEVMChainId.SOL];
const TESTNET_SUPPORTED_CHAIN_IDS = [ChainId.GORLI, NonEVMChainId.SOL];

/** The chains from which an NFT can be imported, as the pickers show them. */
export const importChains = (network: string) =>
  (network === "testnet" ? TESTNET_SUPPORTED_CHAIN_IDS : MAINNET_SUPPORTED_CHAIN_IDS).flatMap((chainId) => {
    const config = chainConfigs[chainId];
    const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol ?? "";
    return config ? [{ chainId, name: config.title, protocol: config.shortName, symbol }] : [];
  });
