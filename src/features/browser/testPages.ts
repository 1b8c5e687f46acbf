import { createContext, runInContext } from "node:vm";
import { expect, vi } from "vitest";
import type { IAppWallet } from "~/chains/evm/wallet";
import type { WalletInfo } from "~/store/wallet/state";
import { openWallet, type World } from "~/wallet/testWallet";
import { type Forecast, forecast } from "../dapps/forecast";
import { BackgroundBridge } from "./bridge";
import { inpageWeb3VYNProvider } from "./pageProvider";
import type { PendingDappRequest } from "./requestQueue";

// For tests of what pages ask: real pages' scripts before the wallet's end of the line.

type Ethereum = {
  request(call: { method: string; params?: unknown[] }): Promise<unknown>;
  on(name: string, listener: (value: unknown) => void): void;
};

export let info: WalletInfo;
export let wallet: IAppWallet;
export let bridge: BackgroundBridge;
export let store: Awaited<ReturnType<typeof openWallet>>["store"];
/** What stands in the web view. */
let shown: { origin: string; run(script: string): void };

/** A new wallet, and its browser without a page. */
export async function startBrowser(world: World) {
  ({ info, store, wallet } = await openWallet(world, 56));
  bridge = new BackgroundBridge(wallet, {
    run: (script, origin) => origin === shown.origin && shown.run(script),
    introduce: () => ({ name: "A dapp" }),
    onChain: () => {},
  });
}

/** Loads a page with the wallet's provider in it. It takes the place of the last one. */
export function openPage(url: string) {
  const events = new EventTarget();
  const heard: string[] = [];
  const window: Record<string, unknown> = {
    // As in a web view, the page's script goes on before the wallet hears of it.
    ReactNativeWebView: { postMessage: (text: string) => queueMicrotask(() => bridge.onMessage(text, url)) },
    addEventListener: events.addEventListener.bind(events),
    dispatchEvent: (event: Event) => events.dispatchEvent(event),
    crypto,
    Event,
    CustomEvent,
    setTimeout,
  };
  window.window = window;
  const page = createContext(window);
  shown = {
    origin: new URL(url).origin,
    run(script) {
      heard.push(script);
      runInContext(script, page);
    },
  };
  runInContext(inpageWeb3VYNProvider, page);
  const ethereum = window.ethereum as Ethereum;
  const ask = (method: string, ...params: unknown[]) => ethereum.request({ method, params });
  return { ethereum, ask, heard, events };
}

export const pending = () =>
  vi.waitFor(() => expect(bridge.queue.first()).toBeTruthy()).then(() => bridge.queue.first() as PendingDappRequest);
/** What its sheet says before the user can agree. */
export const read = async ({ call, facts, forecasting }: PendingDappRequest): Promise<Forecast> =>
  call?.method.endsWith("Transaction") ? (forecasting ?? forecast(call, facts)) : { facts };
export const approve = async (request?: PendingDappRequest) => {
  const asked = request ?? (await pending());
  return bridge.onExecute(asked, false, (await read(asked)).quote);
};
export const reject = async () => bridge.onExecute(await pending(), true);
export async function connect(url: string) {
  const page = openPage(url);
  const asking = page.ask("eth_requestAccounts");
  await approve();
  await asking;
  return page;
}
