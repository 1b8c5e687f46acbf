import { attempt } from "~/platform/attempt";
import type { WalletInfo } from "~/store/wallet/state";

const loadConnections = () => import("../walletconnect/connections");

/** Ends a wallet's WalletConnect sessions, in the background. */
export const leaveDapps = (wallet: WalletInfo) =>
  attempt(async () => (await loadConnections()).endConnectionsOf(wallet));

/** Ends all of them, and leaves no trace. */
export const forgetDapps = () => attempt(async () => (await loadConnections()).forgetConnections());
