import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

interface KnownContract {
  contract: string;
  name: string;
}

export const BSC_MAINNET_CONTRACT_LIST: readonly KnownContract[] = [
  { contract: "0x10ed43c718714eb63d5aa57b78b54704e256024e", name: "PancakeSwap" },
  { contract: "0x1a1ec25dc08e98e5e93f1104b5e5cdd298707d31", name: "Metamask Swap" },
  { contract: "0x617dee16b86534a5d792a4d7a62fb491b544111e", name: "KyberSwap" },
  { contract: "0x00555513acf282b42882420e5e5ba87b44d8fa6e", name: "KyberSwap" },
  { contract: "0x6131B5fae19EA4f9D964eAc0408E4408b66337b5", name: "KyberSwap" },
  { contract: buildConfig.LAUNCHPAD_STAKING_BSC, name: "VYNPad Staking" },
];

const byContract = (list: readonly KnownContract[]) =>
  Object.fromEntries(list.map((entry): [string, KnownContract] => [entry.contract.toLowerCase(), entry]));

/** Contracts that people know by name, by chain id and lower-case address. */
export const contractListByChainId: Partial<Record<number, Partial<Record<string, KnownContract>>>> = {
  [ChainId.BSCMAINNET]: byContract(BSC_MAINNET_CONTRACT_LIST),
};
