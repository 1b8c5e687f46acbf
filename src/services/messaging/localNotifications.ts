import { formatDisplayAddress } from "~/core/addresses";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { translate } from "~/i18n";
import type { TextKey, Values } from "~/i18n/keys";
import { notifications } from "~/platform/notifications";
import { coinSymbol } from "~/store/chain/coinSymbol";
import { globalToastEventHub } from "../hubs";
import { delayUntilInFront } from "../waitForUnlock";
import { getGlobalChannelId } from "./channel";

/** The two texts of a notice stand side by side: "notifee.swapFailedTitle" and "notifee.swapFailedDescription". */
type Notice = {
  [Key in TextKey]: Key extends `${infer Name}Title` ? (`${Name}Description` extends TextKey ? Name : never) : never;
}[TextKey];

const textsOf = <Name extends Notice>(name: Name, values: Values<`${Name}Description`>) => ({
  title: translate(`${name}Title`),
  body: translate(`${name}Description`, values),
});

/** False where the device shows none. */
const tell = (texts: ReturnType<typeof textsOf>, data?: Record<string, string>): Promise<boolean> =>
  notifications.show({ ...texts, data, channelId: getGlobalChannelId() || undefined });

/** How something has ended that was begun earlier: in the device's own way, or else in the app's, once its owner can read it. */
async function tellOutcome<Name extends Notice>(success: boolean, name: Name, values: Values<`${Name}Description`>) {
  if (await tell(textsOf(name, values))) return;
  await delayUntilInFront();
  const { title, body } = textsOf(name, values);
  globalToastEventHub.emit("ending", success, title, body);
}

const end = (success: boolean) => (success ? "Success" : "Failed");

/** A tiny amount stands in full, or its owner would read that nothing was sent. */
function inShort(amount: string) {
  const text = formatNumbericWithDecimals(amount, 6);
  return text === "0" ? amount : text;
}

/** What the app tells by itself, about something that was begun earlier. */
export const LocalNotifications = {
  transactionNotification(success: boolean, chainId: number, amount: string, tokenAddress?: string, token?: string) {
    const symbol = (tokenAddress && token) || coinSymbol(chainId);
    return tellOutcome(success, `notifee.sendToken${end(success)}`, {
      amount: inShort(amount),
      symbol: symbol.toUpperCase(),
    });
  },

  transactionNotificationNFT: (success: boolean, nftName: string) =>
    tellOutcome(success, `notifee.sendNFT${end(success)}`, { nftName }),

  /** `allowed`: the symbol of what the market may still draw, after a swap that has failed. */
  swapNotification: (success: boolean, paid: string, bought: string, allowed = "") =>
    tellOutcome(success, allowed ? "notifee.swapAllowedFailed" : `notifee.swap${end(success)}`, {
      paid: paid.toUpperCase(),
      bought: bought.toUpperCase(),
      allowed,
    }),

  /** `token` is a symbol, or the address of a contract that has none. */
  revokeNotification(success: boolean, token: string, spender: string) {
    const symbol = checkIsAddress(token) ? formatDisplayAddress(token) : token.toUpperCase();
    return tellOutcome(success, `notifee.revoke${end(success)}`, { symbol, spender: formatDisplayAddress(spender) });
  },

  referralClaimNotification: (success: boolean, amount: string, symbol: string) =>
    tellOutcome(success, `notifee.referralClaim${end(success)}`, {
      amount: inShort(amount),
      symbol: symbol.toUpperCase(),
    }),

  updatePincodeSuccess: () => tell(textsOf("changePincodeScreen.success", {})),

  // Agreed names that nothing in the app calls

  crosschainNotification: (success: boolean, symbol: string) =>
    tellOutcome(success, `notifee.crosschain${end(success)}`, { symbol: symbol.toUpperCase() }),

  crosschainReadyToClaimNotification: (symbol: string) =>
    tell(textsOf("notifee.crosschainReadyToClaim", { symbol: symbol.toUpperCase() }), {
      routeName: "Notification",
      params: JSON.stringify({ tabIndex: 1 }),
    }),
};
