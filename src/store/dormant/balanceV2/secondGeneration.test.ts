/*
 * Plays actions through three reducers and compares the resulting state. Balances are merged under
 * the wallet's address, whether they come as a list or singly. One action that adds a token is
 * given twice to each of three slices, which shows where a repeated id is kept and where it is
 * dropped.
 */
import { expect, test } from "vitest";
import type { ContractRecordV3 } from "~/chains/catalogue/types";
import { play } from "../../testReducer";
import type { WalletInfo } from "../../wallet/state";
import { chainsV2Reducer } from "../chainsV2/reducer";
import { addNewContract } from "../contractsV3/actions";
import { contractsV3Reducer } from "../contractsV3/reducer";
import { updateAllBalanceAssest, updateBalanceAssest } from "./actions";
import { balanceV2Reducer } from "./reducer";
import type { AssetBalance } from "./state";

const wallet = { address: "0xA" } as WalletInfo;
const asset = (id: string, balance = "1") => ({ id, balance }) as AssetBalance;

test("balances merge by asset, each id at its first place", () => {
  const state = play(balanceV2Reducer, [
    updateAllBalanceAssest({ wallet, balance: [asset("a"), asset("b")] }),
    updateAllBalanceAssest({ wallet, balance: [asset("c"), asset("a", "2")] }),
    updateBalanceAssest({ wallet, balance: asset("b", "3") }),
  ]);
  // The second list brings a newer "a" and a new "c": "a" stays first with balance 2, "c" goes
  // last. The single update then turns "b" to 3 in its place.
  expect(state.assest).toEqual({
    "0xA": { ids: ["a", "b", "c"], details: { a: asset("a", "2"), b: asset("b", "3"), c: asset("c") } },
  });
});

test("an added token reaches all three slices", () => {
  const contract = { id: "56_t0x1", chainId: 56 } as ContractRecordV3;
  const twice = [addNewContract({ contract, wallet }), addNewContract({ contract, wallet })];
  // This slice starts out with the default tokens, so just the last two ids come from the actions.
  expect(play(contractsV3Reducer, twice).contractIds.slice(-2)).toEqual([contract.id, contract.id]);
  expect(play(balanceV2Reducer, twice).assest).toEqual({ "0xA": { ids: [contract.id, contract.id], details: {} } });
  const chains = play(chainsV2Reducer, twice);
  expect(chains.chainManagement).toEqual({ "0xA": { ids: [56] } });
  expect(chains.listChain).toHaveLength(22);
});
