import { NonEVMChainId } from "~/core/chainIds";

/** The addresses of a wallet, one for each chain family. */
interface WalletAddresses {
  address: string;
  addressVYN?: string;
  addressSolana?: string;
  addressCardano?: string;
  addressTron?: string;
  addressPolkadot?: string;
}

/** The wallet's own address on a chain. Without a wallet: "" for an EVM chain, undefined for the others. */
export function getWalletAddress(chainId: number, wallet: WalletAddresses | undefined): string | undefined {
  switch (chainId) {
    case NonEVMChainId.VYC:
      return wallet?.addressVYN;
    case NonEVMChainId.SOL:
      return wallet?.addressSolana;
    case NonEVMChainId.ADA:
      return wallet?.addressCardano;
    case NonEVMChainId.TRON:
      return wallet?.addressTron;
    case NonEVMChainId.DOT:
      return wallet?.addressPolkadot;
    default:
      return wallet?.address ?? "";
  }
}
