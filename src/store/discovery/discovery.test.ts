import { afterEach, expect, test, vi } from "vitest";
import { VYNController } from "~/wallet/controller";
import { sagaFetchTokensWallet } from "../contract/actions";
import { createTestStore } from "../testStore";
import type { WalletInfo } from "../wallet/state";
import { configV2Sagas } from "./workflow";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const addresses = ["11", "22", "33"].map((pair) => `0x${pair.repeat(20)}`);

test("a token that is found counts as its contract says, whatever the list leaves out", async () => {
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
