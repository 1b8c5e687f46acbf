/*
 * Runs the price workflow in a test store against a faked market, from the dispatched request to
 * the prices in the state. `fetch` is replaced, so the service layer takes part and `market` sees
 * the request bodies that would have gone out. Every test begins with `openApp`, which supplies
 * one known price in euros.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { configApi } from "~/services/http";
import { lacksPrice } from "../dashboard/assetValues";
import { createTestStore } from "../testStore";
import { getPriceAllAssest, getPriceAssest, initSmartContractSupport } from "./actions";
import { priceWorkflow } from "./priceWorkflow";

/**
 * Gets the parsed body of each request; what it returns is sent back as JSON with status 200.
 */
const market = vi.fn<(request: { currency: string; assets: string[] }) => unknown>();

beforeEach(() => {
  configApi();
  vi.stubGlobal("fetch", async (_url: string, { body }: RequestInit) =>
    Response.json(market(JSON.parse(String(body)))),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // Drops recorded calls as well as unused one-time answers, which would otherwise leak into the
  // next test.
  market.mockReset();
});

async function openApp() {
  // The two currencies match apart from their case, so new prices are merged with the known one
  // instead of replacing it.
  const state = {
    config: { currency: "eur" },
    contract: { price: { c60: { id: "c60", price: 1 } }, priceCurrency: "EUR" },
  };
  const { store } = await createTestStore({ state, workflows: [priceWorkflow] });
  const prices = () =>
    Object.fromEntries(Object.entries(store.getState().contract.price).map(([id, ticker]) => [id, ticker.price]));
  return { store, prices };
}

test("one request prices everything, in the display currency, for all who ask at once", async () => {
  const { store, prices } = await openApp();
  market.mockReturnValue({ tickers: [{ id: "C60_t0xAB", price: 3 }] });
  const token = { id: "1_0xAB", token_id: "c60_t0xAB" };
  // This alone makes the workflow ask for all prices, and the next line asks again directly. The
  // market must still see a single call.
  store.dispatch(initSmartContractSupport({ [token.id]: token as never }));
  store.dispatch(getPriceAllAssest({ currency: "eur", assets: ["c60_t0xAB"] }));
  await vi.waitFor(() => expect(prices()).toEqual({ c60: 1, c60_t0xab: 3 }));
  expect(market.mock.calls).toEqual([[{ currency: "EUR", assets: ["c60_t0xAB"] }]]);
});

test("the prices of two new tokens both arrive, and an empty answer changes nothing", async () => {
  const { store, prices } = await openApp();
  market.mockImplementation(({ assets }) => ({
    tickers: assets.includes("c0") ? [] : assets.map((id) => ({ id, price: 2 })),
  }));
  // Three separate requests overlap. With `takeLatest` in place of `takeEvery`, asking for c0
  // would cancel the handling of c1.
  for (const id of ["c1", "c0", "c2"]) store.dispatch(getPriceAssest({ currency: "eur", assets: [id] }));
  await vi.waitFor(() => expect(prices()).toEqual({ c60: 1, c1: 2, c2: 2 }));
});

test("what nobody could ask about is open, and what the market does not know is not", async () => {
  const { store } = await openApp();
  const isOpen = (id?: string) => lacksPrice(store.getState().contract, id);
  // "C60" has a price whatever its case, c0 has neither a price nor an answer, and without an id
  // there is nothing to ask about.
  expect([isOpen("C60"), isOpen("c0"), isOpen()]).toEqual([false, true, false]);
  // The string arrives with status 200 but has no `tickers` array, so it doesn't count as an
  // answer.
  market.mockReturnValueOnce("<html>").mockReturnValue({ tickers: [] });
  const ask = () => store.dispatch(getPriceAssest({ currency: "eur", assets: ["c0"] }));
  ask();
  await vi.waitFor(() => expect(market).toHaveBeenCalled());
  expect(isOpen("c0")).toBe(true);
  // The wait above ends when the request arrives, perhaps before its answer is handled, so each
  // attempt asks anew until c0 is noted as unknown.
  await vi.waitFor(() => {
    ask();
    expect(isOpen("c0")).toBe(false);
  });
});

test("a market that is down is asked again until it answers", async () => {
  const { store, prices } = await openApp();
  // Switched on only after the store is ready, so that its setup runs on real time.
  vi.useFakeTimers();
  market.mockReturnValueOnce("<html>").mockReturnValue({ tickers: [{ id: "c60", price: 4 }] });
  store.dispatch(getPriceAllAssest({ currency: "eur", assets: ["c60"] }));
  // The first pause is 5 seconds: at 4999 ms there is still one call, and one millisecond later
  // the second brings the price 4.
  await vi.advanceTimersByTimeAsync(4999);
  expect([market.mock.calls.length, prices()]).toEqual([1, { c60: 1 }]);
  await vi.advanceTimersByTimeAsync(1);
  expect([market.mock.calls.length, prices()]).toEqual([2, { c60: 4 }]);
});
