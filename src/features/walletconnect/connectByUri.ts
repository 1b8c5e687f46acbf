import { missingSetting } from "~/components/missingSetting";
import { showToast } from "~/components/toast/showToast";
import { promiseRacing } from "~/core/async";
import { formatWcUri, type WcLinkParams } from "~/core/walletConnect";
import { globalToastEventHub } from "~/services/hubs";
import { DAPP_TIMEOUT_MS } from "./constants";

/**
 * Connects to the dapp whose code was scanned, or whose link was opened: a "wc:" text, or the values of a link to the app that
 * carries one. False when it is no such link. The rest happens on its own: the dapp says what it wants, and the user is asked.
 *
 * `origin` is "UniversalLink" when another app has opened this one: answers then lead back there, or to `redirectUrl`.
 */
export function connectByUri(link: string | WcLinkParams, origin = "", redirectUrl = ""): boolean {
  const { uri, version } = formatWcUri(typeof link === "string" ? { uri: link } : { params: link });
  if (!uri) return false;
  const lack = version === 2 && missingSetting("WALLET_CONNECT_PROJECT_ID");
  if (lack) {
    showToast({ type: "error", text2: lack, visibilityTime: 6000 });
    return true;
  }
  const meet = async () => {
    if (version === 2) await (await import("./v2")).WalletConnectV2.newPairing(uri, origin, redirectUrl);
    else await (await import("./v1")).WalletConnect.newSession(uri, origin, redirectUrl);
  };
  globalToastEventHub.emit("loading", "newWalletConnectConnection", "sendTransactionProcessingDescription");
  promiseRacing("No dapp", DAPP_TIMEOUT_MS, meet).then(
    () => globalToastEventHub.emit("offLoading"),
    () => globalToastEventHub.emit("message", "error", "walletConnectNoAnswer", {}, 6000),
  );
  return true;
}
