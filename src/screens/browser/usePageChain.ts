import { useSelector } from "react-redux";
import type { RootState } from "~/store/types";

function hostOf(url?: string) {
  try {
    return new URL(url ?? "").hostname;
  } catch {
    return "";
  }
}

/** The chain that the page in front sees, once the main wallet is connected to it. */
export const usePageChain = () =>
  useSelector(({ browser, wallet }: RootState) => {
    const hosts = browser.trusted_dapp[wallet.info?.address ?? ""];
    return hosts?.includes(hostOf(browser.activeTab?.url)) ? browser.chainIdInDapp : undefined;
  });
