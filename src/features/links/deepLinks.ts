import { APP_SCHEMES, getDomain, isWebAddress } from "~/core/web";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { pendingReferral } from "~/services/pendingReferral";
import { Screen_Name } from "~/services/screenNames";
import { delayUntilAppUnlock } from "~/services/waitForUnlock";
import { readState, staticDispatch } from "~/store/access";
import { applyReferral } from "~/store/referral/actions";
import { openPage } from "../browser/openPage";
import { isWalletInitiated } from "../walletconnect/accounts";
import { connectByUri } from "../walletconnect/connectByUri";

const PROTOCOLS = { WC: "wc", DAZIZURIV: "dazizuriv", HTTPS: "https" };
const ACTIONS = { WC: "wc", Referral: "r" };
const DEEP_LINK_ORIGINS = { DeepLink: "DeepLink", UniversalLink: "UniversalLink", WC: "wc" };

interface Link {
  scheme: string;
  host: string;
  /** The first part of the path. */
  first: string;
  values: Record<string, string>;
}

/** Whether a link opens this app. */
export const isAppLink = (url: string) =>
  APP_SCHEMES.some((scheme) => url.toLowerCase().startsWith(`${scheme}:`)) || getDomain(url) === OS.UniversalLinkHost;

/** Phones read addresses of an app's own scheme each in their way: this one reads them all alike. */
function readLink(text: string): Link | undefined {
  const parts = /^([a-z][a-z\d+.-]*):(?:\/\/([^/?#]*))?\/?([^/?#]*)[^?#]*(?:\?([^#]*))?/i.exec(text.trim());
  if (!parts) return undefined;
  const [, scheme = "", host = "", first = "", query] = parts;
  const values = Object.fromEntries(new URLSearchParams(query));
  return { scheme: scheme.toLowerCase(), host: host.toLowerCase(), first, values };
}

function decoded(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}

/** The address to open: as it came, so that the page keeps its own query. Some apps encode it twice. */
function addressIn(link: Link | undefined): string | undefined {
  const url = link?.values.url;
  return url && !isWebAddress(url) ? decoded(url) : url;
}

/** What a link of ours asks for: in the host, or where that is empty in the path; in the path of our web address. */
function actionOf({ scheme, host, first }: Link): string | undefined {
  if (scheme === PROTOCOLS.DAZIZURIV) return host || first;
  return scheme === PROTOCOLS.HTTPS && host === OS.UniversalLinkHost ? first : undefined;
}

/** Whether the main wallet has taken a friend's invitation. */
export function hasAppliedReferral(): boolean {
  const { wallet, referral } = readState();
  return Boolean(wallet.info && referral.general[wallet.info.address]?.nodeCreated);
}

const canApplyReferral = () => isWalletInitiated() && !hasAppliedReferral();

function handleReferral(code: string, isFromPage: boolean) {
  if (!isWalletInitiated()) pendingReferral.keep(code);
  if (!canApplyReferral()) return;
  // A page can lead there by itself: the user has not asked for it, and is bound to the code for good.
  if (!isFromPage) staticDispatch(applyReferral(code));
  const params = { isFromDeepLink: true, ...(isFromPage && { code }) };
  const delayedCall = () => void setTimeout(() => NavigationService.navigate(Screen_Name.Referral, params), 100);
  delayUntilAppUnlock({ delayedCall });
}

/** Connects to the dapp that a "wc:" text names, or a link to the app that carries one. */
function handleWc(text: string, { scheme, values }: Link, ignoreRedirect: boolean) {
  const { uri, key, symKey, redirect, "relay-protocol": relay } = values;
  const origin = ignoreRedirect ? "" : DEEP_LINK_ORIGINS.UniversalLink;
  const connect = () =>
    scheme === PROTOCOLS.WC
      ? connectByUri(text.trim(), origin)
      : connectByUri({ uri, key, symKey, "relay-protocol": relay }, origin, redirect);
  // Without an owner to ask, a connection would run out while it waits.
  delayUntilAppUnlock({ delayedCall: connect });
}

/** Carries out what links ask for: those that other apps open, those in scanned codes, and those on pages. */
export const DeepLinkManager = {
  /**
   * False for a text that means nothing to the app. With `ignoreRedirect` the user stays here after a connection: no
   * other app has sent them. `isFromPage` when a page in the wallet's browser has led to it.
   */
  parse(text: string, { ignoreRedirect = false, isFromPage = false } = {}): boolean {
    const whole = decoded(text);
    const link = whole === undefined ? undefined : readLink(whole);
    if (!link) return false;

    const action = actionOf(link);
    const isWc = link.scheme === PROTOCOLS.WC || action === ACTIONS.WC;
    const code = action === ACTIONS.Referral ? link.values.c : undefined;
    if (isWc) handleWc(text, link, ignoreRedirect);
    else if (code) handleReferral(code, isFromPage);

    const url = addressIn(readLink(text) ?? link);
    const isPage = url !== undefined && isWebAddress(url);
    if (isPage) delayUntilAppUnlock({ delayedCall: () => openPage({ url }) });
    return isWc || Boolean(code) || isPage;
  },

  /** Once the first wallet is there. */
  async handlePendings() {
    const kept = await pendingReferral.read();
    if (kept?.wallet === "" && canApplyReferral()) staticDispatch(applyReferral(kept.code));
  },
};
