/*
 * Runs the token discovery workflow against a real test store, with the network stubbed by URL.
 * One test follows found tokens into the store, the other counts requests over repeated resumes.
 */
import { afterEach, expect, test, vi } from "vitest";
import { VYNController } from "~/wallet/controller";
import { sagaFetchTokensWallet } from "../contract/actions";
import { createTestStore } from "../testStore";
import type { WalletInfo } from "../wallet/state";
import { noteDiscovery, resumeDiscovery } from "./openDiscoveries";
import { configV2Sagas } from "./workflow";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * Digits only, so letter case cannot make the lookup in `answers` miss.
 */
const addresses = ["11", "22", "33"].map((pair) => `0x${pair.repeat(20)}`);

test("a token that is found counts as its contract says, whatever the list leaves out", async () => {
  // Only the second token has listed decimals; the first gets them from the contract stub, and the
  // third has neither, so it is never added.
  const held = addresses.map((token_address, at) => ({ token_address, symbol: "T", decimals: at === 1 ? "8" : null }));
  vi.stubGlobal("fetch", async (url: string) =>
    Response.json(url.includes("chain=eth") ? held : url.includes("/erc20") ? [] : {}),
  );
  const answers: Record<string, { decimal: number }> = { [addresses[0] ?? ""]: { decimal: 6 } };
  const getInfoContractAddress = async (address: string) => answers[address];
  vi.spyOn(VYNController, "getContractController").mockReturnValue({ getInfoContractAddress } as never);

  const wallet = { address: "0xMe", name: "Main" } as WalletInfo;
  const state = { wallet: { info: wallet, listWallet: [wallet] } };
  const { store } = await createTestStore({ state, workflows: [configV2Sagas] });
  store.dispatch(sagaFetchTokensWallet());
  const found = () => Object.values(store.getState().contract.newSmartContract).map(({ decimal }) => decimal);
  // Nobody can tell of the third one.
  await vi.waitFor(() => expect(found()).toEqual([6, 8]));
});

test("the tokens of a new wallet are looked for until each chain has answered, and then no more", async () => {
  const wallet = { address: "0xMe", name: "Main" } as WalletInfo;
  const state = { wallet: { info: wallet, listWallet: [wallet] } };
  await createTestStore({ state, workflows: [configV2Sagas] });
  for (const address of ["0xMe", "0xDeleted"]) await noteDiscovery(address);
  const questions: number[] = [];
  // Each pattern names the URLs that answer in that round. The first round fails on all 9 chains,
  // so the second asks all 9 again; base and eth stay silent there, so the third asks 2, and the
  // fourth finds no note and asks 0.
  for (const answers of [/none/, /chain=(?!base|eth)/, /chain=/, /chain=/]) {
    const ask = vi.fn(async (url: string) => {
      if (!answers.test(url)) throw new TypeError("Failed to fetch");
      return Response.json([]);
    });
    vi.stubGlobal("fetch", ask);
    await resumeDiscovery();
    // `resumeDiscovery` only dispatches, so the workflow needs time to ask and to store what is
    // left.
    await new Promise((done) => setTimeout(done, 50));
    questions.push(ask.mock.calls.length);
  }
  expect(questions).toEqual([9, 9, 2, 0]);
});
