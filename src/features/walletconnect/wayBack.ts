import { sleeper } from "~/core/async";
import { backToLastApp } from "~/platform/lastApp";
import { links } from "~/platform/links";
import { globalToastEventHub } from "~/services/hubs";
import { pageMethods } from "../dapps/confirmedMethods";
import type { RequestResult } from "../dapps/errors";

/** How a connection came about, and so where its answers lead. It is known until the app ends. */
export interface WayBack {
  /** "UniversalLink" when another app has opened this one for it. */
  origin: string;
  /** The address to return to; without one it is whatever app was open before. */
  redirectUrl: string;
}

/** After these the user goes on in the dapp. */
export const METHODS_TO_REDIRECT: readonly string[] = [
  ...pageMethods,
  "eth_requestAccounts",
  "eth_signTypedData_v3",
  "wallet_switchEthereumChain",
];

const SOON = 300;

/** How long a refusal can be read. */
const READING = 2000;
let readUntil = 0;

/** Says why the wallet itself has refused. Whoever is about to return to the dapp reads that first. */
export function tellRefusal(reason: "walletConnectChainNotSupported" | "walletConnectNotActiveAccount") {
  globalToastEventHub.emit("message", "error", reason, {}, READING);
  readUntil = Date.now() + READING;
}

/** News is read first: that of a failure, or of another chain. Who has said "no" knows it already. */
export function pauseAfter(method: string, { error }: RequestResult) {
  if (!error && method !== "wallet_switchEthereumChain") return SOON;
  return /^eth_send(Raw)?Transaction$/.test(method) ? 3200 : 1000;
}

/** Any app may have a scheme of its own. These run something here, or read what is here. */
const unsafe = ["javascript:", "vbscript:", "data:", "blob:", "file:", "content:", "intent:"];

export function isWayBack(url: string): boolean {
  try {
    return !unsafe.includes(new URL(url).protocol);
  } catch {
    return false;
  }
}

/** Returns to the dapp that has opened the app. */
export async function returnToDapp(way: WayBack | undefined, pause = SOON) {
  if (!way?.origin) return;
  await sleeper(Math.max(pause, readUntil - Date.now()));
  if (!way.redirectUrl) backToLastApp();
  else if (isWayBack(way.redirectUrl)) links.open(way.redirectUrl);
}
