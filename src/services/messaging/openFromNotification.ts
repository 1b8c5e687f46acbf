import { delayUntilAppUnlock } from "../appUnlock";
import { NavigationService } from "../navigation";
import { routeNames } from "../screenNames";
import { isWebLink } from "./push";

/** Where only the owner goes: what moves money, asks for a secret or answers a request, and what lies behind the PIN. */
const ownersOnly = /send|confirm|pin|backup|wordphar|secur|lock|welcome|request/i;

const mayOpen = (route: unknown): route is string =>
  typeof route === "string" && routeNames.includes(route) && !ownersOnly.test(route);

/** Opens the screen that a tapped notification names, once its owner has unlocked the app. */
export async function openFromNotification({ routeName, params = "{}" }: Record<string, unknown>) {
  if (!mayOpen(routeName)) return;
  try {
    const wanted: Record<string, unknown> = { ...JSON.parse(String(params)) };
    if ("uri" in wanted && !isWebLink(wanted.uri)) return;
    if (await delayUntilAppUnlock()) NavigationService.navigate(routeName, wanted);
  } catch {
    // Half a message opens nothing.
  }
}
