import { NavigationService } from "../navigation";
import { type RouteName, routeNames } from "../screenNames";
import { delayUntilAppUnlock } from "../waitForUnlock";
import { isWebLink } from "./push";

/** Where only the owner goes: what moves money, asks for a secret or answers a request, and what lies behind the PIN. */
const ownersOnly = /send|confirm|pin|backup|wordphar|secur|lock|welcome|request/i;

const mayOpen = (route: unknown): route is RouteName =>
  routeNames.some((name) => name === route) && !ownersOnly.test(String(route));

/** These show a coin, a token, a transfer or an NFT, of which a message knows only the ids. */
const ofOwnRecords = /^(TokenDetail|Transaction\w*Detail|Receive|InfoCryptoCurrency|Vender|NFTDetail)/;

/** Opens the screen that a tapped notification names, once its owner has unlocked the app. */
export async function openFromNotification({ routeName, params = "{}" }: Record<string, unknown>) {
  if (!mayOpen(routeName)) return;
  try {
    const wanted: Record<string, unknown> = { ...JSON.parse(String(params)) };
    if ("uri" in wanted && !isWebLink(wanted.uri)) return;
    if (!(await delayUntilAppUnlock())) return;
    const own = ofOwnRecords.test(routeName) ? (await import("./ownRecords")).ownParams(routeName, wanted) : wanted;
    NavigationService.openFromMessage(own ? routeName : "Wallet", { ...own });
  } catch {
    // Half a message opens nothing.
  }
}
