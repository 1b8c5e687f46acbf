import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { readState } from "~/store/access";
import { isEnablePolkadotChainSelector } from "~/store/dashboard/selectors";
import type { TrustedApplication } from "~/store/settingAccount/state";
import type { WalletInfo } from "~/store/wallet/state";
import { WalletConnectHelper } from "./names";

const isSame = (a: string, b: string, chainId = 1) => (chainId > 0 ? a.toLowerCase() === b.toLowerCase() : a === b);

export const isWalletInitiated = (): boolean => readState().wallet.info !== undefined;

/** Whether an EVM address is the main wallet's. */
export const checkActiveAccount = (address: string) => isSame(readState().wallet.info?.address ?? "", address);

/** Whether an address is the main wallet's on a chain. In other families than the EVM's, letter case counts. */
export const checkActiveAccountOn = (chainId: number, address: string) =>
  isSame(getWalletAddress(chainId, readState().wallet.info) ?? "", address, chainId);

export const getWalletByEvmAddress = (address: string): WalletInfo | undefined =>
  readState().wallet.listWallet.find((wallet) => isSame(wallet.address, address));

/** The whole host: "www." may belong to another owner. */
export function hostOf(url: string): string {
  try {
    return new URL(url).hostname;
  } catch {
    return "";
  }
}

/** What the main wallet has granted the site at this address; null when there is nothing. */
export function checkIsTrustedApplication(url: string): TrustedApplication | null {
  const { wallet, settingAccount } = readState();
  const host = hostOf(url);
  return (host && settingAccount.trustedApplications[wallet.info?.address ?? ""]?.[host]) || null;
}

// Agreed names that nothing in the app calls

/** Like `checkActiveAccountOn`, for a chain as dapps name it. On one that the wallet does not know any address passes. */
export function checkActiveAccountWCV2(chain: string, address: string): boolean {
  const { chainId = Number.NaN } = WalletConnectHelper.parseNamespacedChain(chain);
  return !(chainId in ChainId || chainId in NonEVMChainId) || checkActiveAccountOn(chainId, address);
}

/** Whether the main wallet shows the Polkadot chain. True without a wallet, since none hides it. */
export const isPolkadotEnabled = (): boolean => !isWalletInitiated() || isEnablePolkadotChainSelector(readState());
