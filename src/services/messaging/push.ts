import { OS } from "~/platform/device/os";
import { notifications } from "~/platform/notifications";
import type { WalletNotificationPayload } from "~/platform/notifications/api";
import { storage } from "~/platform/storage";
import { WALLETS_KEY } from "~/store/stateKey";
import type { WalletInfo } from "~/store/wallet/state";
import { getGlobalChannelId } from "./channel";
import { formatContentWithWallet } from "./walletNames";

/** Where the unread messages are counted for a push that finds the app closed. */
export const BADGE_KEY = "badge";

/** A link in a message may open a web page, but nothing on this device. */
export const isWebLink = (link: unknown): link is string => typeof link === "string" && /^https?:\/\//i.test(link);

/** Shows a message of the backend, which names wallets by their address and knows no names. */
export function showPush({ title, body, data }: WalletNotificationPayload, wallets: WalletInfo[]) {
  const named = (text: unknown) => formatContentWithWallet(typeof text === "string" ? text : "", wallets);
  return notifications.show({
    title: named(title ?? data.title),
    body: named(body ?? data.body),
    data,
    media: isWebLink(data.media_uri) ? data.media_uri : undefined,
    channelId: getGlobalChannelId() || undefined,
  });
}

let counting = Promise.resolve();

/** One after the other, or two pushes at once would count as one. */
function countOne() {
  counting = counting.then(async () => {
    const count = await storage.get(BADGE_KEY);
    // What cannot be read is not nothing.
    if (count !== undefined) await storage.set(BADGE_KEY, String((Number.parseInt(count ?? "", 10) || 0) + 1));
  });
  return counting;
}

async function showToOwner(push: WalletNotificationPayload) {
  try {
    const wallets = JSON.parse((await storage.get(WALLETS_KEY)) ?? "null");
    if (wallets) await showPush(push, wallets);
  } catch {
    // Without the wallets' names the message says little.
  }
}

/** For a push that finds no screen, and perhaps no store: on Android the system shows it by itself. */
export async function receiveInBackground(push: WalletNotificationPayload) {
  if (!OS.IS_Android) await Promise.all([countOne(), showToOwner(push)]);
}
