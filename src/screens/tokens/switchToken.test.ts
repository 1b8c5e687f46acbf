/*
 * Brings a token while its chain gives no answer, hides it, and brings it again when the chain
 * does answer. The store must hold the token without decimals at first and with them afterwards,
 * since a guessed number would misstate balances.
 */
import { afterEach, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { VYNController } from "~/wallet/controller";
import { bringToken, hideToken } from "./switchToken";

// The spy sits on the shared controller and would otherwise outlast the test.
afterEach(() => vi.restoreAllMocks());

test("no decimals are guessed for a token whose chain does not answer, and they are asked for again", async () => {
  const { store } = await createTestStore({ state: { wallet: { info: { address: "0x1" } as WalletInfo } } });
  const [chain_info] = CHAINS_SUPPORT_MAINET;
  const address = "0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599";
  const token = { id: `1_${address}`, token_id: address, symbol: "WBTC", name: "Wrapped BTC", coin: 60, chain_info };
  const answer = vi.fn().mockResolvedValueOnce(undefined);
  const service = { getInfoContractAddress: answer, initContract: () => true };
  vi.spyOn(VYNController, "getContractController").mockReturnValue(service as never);
  // It is a function so that each check reads the store anew after the dispatches.
  const kept = () => store.getState().contract.newSmartContract[token.id];

  await bringToken(token);
  expect([kept()?.symbol, kept()?.decimal]).toEqual(["WBTC", undefined]);

  // The second answer is queued before the token is brought again; without it the mock would
  // return undefined once more.
  answer.mockResolvedValueOnce({ id: token.id, address, symbol: "WBTC", decimal: 8, chainId: 1 });
  hideToken(token);
  await bringToken(token);
  expect(kept()?.decimal).toBe(8);
});
