/*
 * Feeds link texts to `DeepLinkManager` and looks at what comes out: the browser's active tab, the
 * calls to a mocked `connectByUri`, or the referral actions that reached a fresh test store.
 * Timers are faked, so each test must advance them before it looks at work that waits for the
 * unlock or a delay. The app starts unlocked; the connection test locks it first.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { storeKeys } from "~/keys/keyJournal";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { pendingReferral } from "~/services/pendingReferral";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { createTestStore } from "~/store/testStore";
import { setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { connectByUri } from "../walletconnect/connectByUri";
import { dropUnfinishedWallet } from "../wallets/dropUnfinishedWallet";
import { DeepLinkManager } from "./deepLinks";

// Vitest lifts these mocks above the imports, so the modules loaded there already receive the
// replacements.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("../walletconnect/connectByUri", () => ({ connectByUri: vi.fn() }));

const HOST = OS.UniversalLinkHost;
const CODE = "wc:7f6e@2?relay-protocol=irn&symKey=587d";
let referrals: () => unknown[];

beforeEach(async () => {
  vi.useFakeTimers();
  vi.mocked(connectByUri).mockClear();
  const { actions } = await createTestStore({});
  // Reads the recorded actions anew at each call, so the lists expected below grow through a test
  // and are never reset within it.
  referrals = () =>
    actions.flatMap((action) => (action.type === "APPLY_REFERRAL" ? Object(action).payload.data.code : []));
  staticDispatch(setIsAppUnlocked(true));
});

/**
 * Has a query and a fragment of its own: if the link were decoded before it is split, `&to=b`
 * would become a parameter of the link and the page would lose it.
 */
const page = "https://app.example/swap?from=a&to=b#/pool";
const once = encodeURIComponent(page);

// For the address encoded twice, reading the query removes one layer and leaves "https%3A…", which
// is no web address yet, so `addressIn` decodes once more. In the last row the lone "%" makes
// decoding the whole text throw, and the link is refused although its `url` is valid.
test.each([
  ["our own scheme", `dazizuriv://open?url=${once}`, page],
  ["any other address", `https://other.example/?url=${once}`, page],
  ["an address that was encoded twice", `dazizuriv://open?url=${encodeURIComponent(once)}`, page],
  ["a script", `dazizuriv://open?url=${encodeURIComponent("javascript:alert(1)")}`, undefined],
  ["an app's file", "dazizuriv://open?url=file:///data", undefined],
  ["broken letters", `dazizuriv://open?url=${once}&x=%`, undefined],
])("a link opens the page that it names: %s", async (_, link, url) => {
  expect(DeepLinkManager.parse(link)).toBe(url !== undefined);
  await vi.runAllTimersAsync();
  expect(readState().browser.activeTab?.url).toBe(url);
});

test("a link connects to a dapp once the owner has opened the app, and leads back to where it came from", async () => {
  staticDispatch(setIsAppUnlocked(false));
  // After decoding, the "?" inside `uri` starts no new parameter, so the relay stays part of
  // `uri`, while `symKey` stands alone. That is why `parts` below has no separate relay.
  const query = `uri=${encodeURIComponent("wc:7f6e@2?relay-protocol=irn")}&symKey=587d&redirect=tea`;
  DeepLinkManager.parse(CODE, { ignoreRedirect: true });
  DeepLinkManager.parse(`https://${HOST}/wc?${query}`);
  // The host must match exactly, so this subdomain adds no third call.
  DeepLinkManager.parse(`https://evil.${HOST}/wc?${query}`);
  await vi.advanceTimersByTimeAsync(3000);
  expect(connectByUri).not.toHaveBeenCalled();

  staticDispatch(setIsAppUnlocked(true));
  await vi.advanceTimersByTimeAsync(1000);
  const parts = { uri: "wc:7f6e@2?relay-protocol=irn", key: undefined, symKey: "587d", "relay-protocol": undefined };
  expect(vi.mocked(connectByUri).mock.calls).toEqual([
    [CODE, ""],
    [parts, "UniversalLink", "tea"],
  ]);
});

test("a referral code counts at once, or for the first wallet to come", async () => {
  DeepLinkManager.parse("dazizuriv://r?c=");
  // Three slashes leave the host empty, so the action "r" is taken from the path. No wallet exists
  // yet, and the code is only kept.
  DeepLinkManager.parse("dazizuriv:///r?c=first");
  expect(referrals()).toEqual([]);
  await storeKeys("0xA", "{}");
  staticDispatch(setInfoWallet({ address: "0xA" } as WalletInfo));
  await DeepLinkManager.handlePendings();
  expect(referrals()).toEqual(["first"]);

  // Given up before it has a PIN, the wallet leaves its friend to the next one.
  await pendingReferral.keep("first", "0xA");
  // `handlePendings` applies only a code that is bound to no wallet, so the second "first" shows
  // that dropping 0xA released it.
  await dropUnfinishedWallet();
  staticDispatch(setInfoWallet({ address: "0xB" } as WalletInfo));
  await DeepLinkManager.handlePendings();
  expect(referrals()).toEqual(["first", "first"]);

  DeepLinkManager.parse(`https://${HOST}/r?c=second`);
  expect(referrals()).toEqual(["first", "first", "second"]);

  // A page may have led there by itself.
  const navigate = vi.spyOn(NavigationService, "navigate").mockImplementation(() => {});
  // From a page the code is not applied but handed to the Referral screen, which opens after 100
  // ms.
  DeepLinkManager.parse("dazizuriv://r?c=third", { isFromPage: true });
  await vi.advanceTimersByTimeAsync(1000);
  expect(referrals()).toEqual(["first", "first", "second"]);
  expect(navigate).toHaveBeenLastCalledWith("Referral", expect.objectContaining({ code: "third" }));
});
