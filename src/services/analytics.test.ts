/*
 * Runs the tracking code against a stubbed `fetch` and looks at what would go over the network.
 * The stub decodes each form back into the events in `sent`, and `useStore` connects a store that
 * holds only a wallet, a theme and a language. The tests share the module's `started` flag: the
 * first needs it still unset, and the second relies on the set-up done there.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { buildConfig } from "~/platform/config";
import { connectStore } from "~/store/access";
import type { RootState } from "~/store/types";
import { MIXPANEL_EVENTS, setUpMixPanel, staticMixpanelTrackEvent, useMixpanel } from "./analytics";

const sent: { url: string; event: string; properties: Record<string, unknown> }[] = [];

const useStore = (info?: object) =>
  connectStore({
    dispatch: vi.fn(),
    getState: () => ({ wallet: { info }, config: { theme: "dark", language: "vi" } }) as RootState,
  });

beforeEach(() => {
  sent.length = 0;
  vi.stubGlobal("fetch", async (url: string, { body }: { body: string }) => {
    // Undoes the packing in `send`: `URLSearchParams` takes `data` out of the form and decodes it,
    // and the JSON in it is a list, so one request could add several entries.
    for (const event of JSON.parse(new URLSearchParams(body).get("data") ?? "")) sent.push({ url, ...event });
    return new Response("1");
  });
});
afterEach(() => void vi.unstubAllGlobals());

test("an event before the set-up is lost without a trace", async () => {
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.RouteScreen);
  setUpMixPanel();
  useStore();
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwitchWallet);
  await vi.waitUntil(() => sent.length);
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({
    url: `${buildConfig.MIXPANEL_API_HOST}/track/`,
    event: "Switch_Wallet",
    properties: { token: buildConfig.MIXPANEL_TOKEN, addressEvm: "", addressSolana: "", theme: "dark", language: "vi" },
  });
});

test("an event carries the wallet's addresses, unless it names its own, and never a phrase", async () => {
  useStore({ address: "0xAB", addressSolana: "SoL" });
  const { mixpanelTrackEvent } = useMixpanel();
  mixpanelTrackEvent(MIXPANEL_EVENTS.CreateNewWallet, { addressEvm: "0xcd", chainId: 8453 });
  mixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetSearch, { chainId: 0, query: "legal winner thank year" });
  // The same 64 hexadecimal digits twice: under `query` they count as a key, under a name that
  // ends in hash they pass.
  mixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetSearch, {
    query: "ab".repeat(32),
    transactionHash: `0x${"ab".repeat(32)}`,
  });
  await vi.waitUntil(() => sent.length === 3);
  expect(sent.map(({ properties }) => properties)).toMatchObject([
    { addressEvm: "0xcd", addressSolana: "SoL", chainName: "" },
    { addressEvm: "0xab", chainName: "VYC", query: "[words]" },
    { query: "[key]", transactionHash: `0x${"ab".repeat(32)}` },
  ]);
});
