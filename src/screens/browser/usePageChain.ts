import { useSelector } from "react-redux";
import { getDomain } from "~/core/web";
import { useConnections } from "~/features/walletconnect/useConnections";
import type { SessionListItem } from "~/features/walletconnect/versionsInUse";
import type { RootState } from "~/store/types";

function hostOf(url?: string) {
  try {
    return new URL(url ?? "").hostname;
  } catch {
    return "";
  }
}

/**
 * The chain on which the current page knows the main wallet. A page that is connected in the browser pays on the browser's
 * chain, even when it also has a WalletConnect session.
 */
export function usePageChain(): number | undefined {
  const { connections = [] } = useConnections();
  const url = useSelector(({ browser }: RootState) => browser.activeTab?.url ?? "");
  const inBrowser = useSelector(({ browser, wallet }: RootState) => {
    const hosts = browser.trusted_dapp[wallet.info?.address ?? ""];
    return hosts?.includes(hostOf(url)) ? browser.chainIdInDapp : undefined;
  });
  const isHere = ({ metadata }: SessionListItem) => getDomain(metadata.url) === getDomain(url);
  const own = connections === "failed" ? undefined : connections.find(isHere);
  return inBrowser ?? own?.accounts[0]?.chainId;
}
