import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { formatDisplayAddress } from "~/core/addresses";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { translate } from "~/i18n";
import { notifications } from "~/platform/notifications";
import { delayUntilInFront } from "../appUnlock";
import { globalToastEventHub } from "../hubs";
import { getGlobalChannelId } from "./channel";

/** Named by the key of its title; the text below has its key beside it. */
const textsOf = (title: string, values?: Record<string, string>) => ({
  title: translate(title),
  body: translate(title.replace(/Title$/, "Description"), values),
});

/** False where the device shows none. */
const tell = (title: string, values?: Record<string, string>, data?: Record<string, string>): Promise<boolean> =>
  notifications.show({ ...textsOf(title, values), data, channelId: getGlobalChannelId() || undefined });

/** How something has ended that was begun earlier: in the device's own way, or else in the app's, once its owner can read it. */
async function tellOutcome(key: string, success: boolean, values: Record<string, string>) {
  const name = `notifee.${key}${success ? "Success" : "Failed"}Title`;
  if (await tell(name, values)) return;
  await delayUntilInFront();
  const { title, body } = textsOf(name, values);
  globalToastEventHub.emit("ending", success, title, body);
}

/** A tiny amount stands in full, or its owner would read that nothing was sent. */
function inShort(amount: string) {
  const text = formatNumbericWithDecimals(amount, 6);
  return text === "0" ? amount : text;
}

/** What the app tells by itself, about something that was begun earlier. */
export const LocalNotifications = {
  transactionNotification(success: boolean, chainId: number, amount: string, tokenAddress?: string, token?: string) {
    const symbol = (tokenAddress && token) || NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol || "";
    return tellOutcome("sendToken", success, { amount: inShort(amount), symbol: symbol.toUpperCase() });
  },

  transactionNotificationNFT: (success: boolean, nftName: string) => tellOutcome("sendNFT", success, { nftName }),

  /** `allowed`: the symbol of what the market may still draw, after a swap that has failed. */
  swapNotification: (success: boolean, paid: string, bought: string, allowed?: string) =>
    tellOutcome(allowed ? "swapAllowed" : "swap", success, { paid: paid.toUpperCase(), bought: bought.toUpperCase() }),

  /** `token` is a symbol, or the address of a contract that has none. */
  revokeNotification(success: boolean, token: string, spender: string) {
    const symbol = checkIsAddress(token) ? formatDisplayAddress(token) : token.toUpperCase();
    return tellOutcome("revoke", success, { symbol, spender: formatDisplayAddress(spender) });
  },

  referralClaimNotification: (success: boolean, amount: string, symbol: string) =>
    tellOutcome("referralClaim", success, { amount: inShort(amount), symbol: symbol.toUpperCase() }),

  crosschainNotification: (success: boolean, symbol: string) =>
    tellOutcome("crosschain", success, { symbol: symbol.toUpperCase() }),

  crosschainReadyToClaimNotification: (symbol: string) =>
    tell(
      "notifee.crosschainReadyToClaimTitle",
      { symbol: symbol.toUpperCase() },
      { routeName: "Notification", params: JSON.stringify({ tabIndex: 1 }) },
    ),

  updatePincodeSuccess: () => tell("changePincodeScreen.successTitle"),
};
