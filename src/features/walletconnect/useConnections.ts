import { useEffect, useState } from "react";
import { useSelector } from "react-redux";
import { useScreenFocused } from "~/components/useScreenFocused";
import { latest } from "~/core/latest";
import { walletConnectHub } from "~/services/hubs";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { readConnections } from "./connections";
import { WalletConnectEvents } from "./constants";
import type { SessionListItem } from "./versionsInUse";

/**
 * The dapps that the main wallet is connected to by WalletConnect. Undefined until they are read, "failed" when they
 * cannot be read.
 */
export function useConnections() {
  const wallet = useSelector(mainWalletSelector);
  const isFocused = useScreenFocused();
  const [connections, setConnections] = useState<SessionListItem[] | "failed">();
  const [reading] = useState(latest);

  const read = async () => {
    if (!wallet) return;
    const isWanted = reading();
    const found = await readConnections(wallet).catch(() => "failed" as const);
    if (isWanted()) setConnections(found);
  };

  useEffect(() => {
    if (!isFocused) return;
    read();
    walletConnectHub.on(WalletConnectEvents.ConnectedDAppsChanged, read);
    return () => void walletConnectHub.off(WalletConnectEvents.ConnectedDAppsChanged, read);
  }, [wallet?.address, isFocused]);

  return { connections, read };
}
