/*
 * Gives names to well-known spender contracts, so that the list of approvals can show a name in
 * place of an address.
 */
import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

interface KnownContract {
  contract: string;
  name: string;
}

export const BSC_MAINNET_CONTRACT_LIST: readonly KnownContract[] = [
  { contract: "0x10ed43c718714eb63d5aa57b78b54704e256024e", name: "PancakeSwap" },
  { contract: "0x1a1ec25dc08e98e5e93f1104b5e5cdd298707d31", name: "Metamask Swap" },
  ...swapMarkets.kyber.routers.map((contract) => ({ contract, name: swapMarkets.kyber.name })),
  { contract: buildConfig.LAUNCHPAD_STAKING_BSC, name: "VYNPad Staking" },
];

/**
 * The key is in lower case while the entry keeps its own spelling, so look up with a lower-case
 * address. Of two entries with one address the later wins.
 */
const byContract = (list: readonly KnownContract[]) =>
  Object.fromEntries(list.map((entry): [string, KnownContract] => [entry.contract.toLowerCase(), entry]));

/** Contracts that people know by name, by chain id and lower-case address. */
export const contractListByChainId: Partial<Record<number, Partial<Record<string, KnownContract>>>> = {
  [ChainId.BSCMAINNET]: byContract(BSC_MAINNET_CONTRACT_LIST),
};
