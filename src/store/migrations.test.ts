/*
 * Runs `migrateState` on states saved under versions 10, 24, 25 and 26. From 10 both steps run in
 * order, so the second sees only the wallets that the first has left; from 24 only the later one
 * runs, and from 25 on none does. The expected chain addresses are looked up in the same list that
 * the migration reads, so a changed address there does not break the tests.
 */
import { expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { ChainId } from "~/core/chainIds";
import { migrateState, type StoredState } from "./migrations";
import type { WalletInfo } from "./wallet/state";

const url = (id: number) => CHAINS_SUPPORT_MAINET.find(({ chainId }) => chainId === id)?.rpcUrl;
/**
 * In the order in which the migration adds the chains, since the lists below are compared item by
 * item.
 */
const newUrls = [ChainId.BLAST, ChainId.LINEA, ChainId.ATLETA_TESTNET].map(url);
const stableToken = "238_0x4300000000000000000000000000000000000003";
const wallet = (address: string) => ({ address, name: address }) as WalletInfo;

test("from version 10: a wallet without a PIN is dropped, the new chains and the token come all the same", () => {
  const stored: StoredState = {
    wallet: { info: wallet("0xA"), listWallet: [wallet("0xA")], tmpWallet: wallet("0xB"), isSetupPincode: false },
  };
  const { wallet: wallets, settingAccount, contract, chain } = migrateState(stored, 10);
  expect(wallets).toEqual({ info: undefined, listWallet: [], tmpWallet: undefined, isSetupPincode: false });
  // Both maps are built from `listWallet`, which the step for version 11 has just emptied.
  expect(settingAccount).toEqual({ tokens: {}, chainDisable: {} });
  expect(contract?.smartContract?.[stableToken]).toMatchObject({
    id: stableToken,
    symbol: "USDB",
    balance: "0",
    decimal: 18,
    token_id: "c342_t0x4300000000000000000000000000000000000003",
  });
  expect(chain?.chains?.map(({ name, coin_type, rpcUrl }) => [name, coin_type, rpcUrl])).toEqual([
    ["Blast Main Network", "342", newUrls[0]],
    ["Linea Main Network", "59144", newUrls[1]],
    ["Atleta Chain Testnet", "59144", newUrls[2]],
  ]);

  const withPin = { wallet: { ...stored.wallet, isSetupPincode: true } };
  expect(migrateState(withPin, 10).wallet).toEqual({ ...withPin.wallet, tmpWallet: undefined });
});

test("from version 24: each wallet gets the token switched on and the chains switched off", () => {
  // `0xGone` has settings but is not in `listWallet`: its tokens and chains go, while `avatar` is
  // carried over.
  const stored: StoredState = {
    wallet: { listWallet: [wallet("0xA"), wallet("0xB")], tmpWallet: wallet("0xC"), isSetupPincode: true },
    settingAccount: {
      tokens: { "0xA": ["1_0xAb"], "0xGone": ["1_0xAb"] },
      chainDisable: { "0xA": ["https://old"], "0xGone": [] },
      avatar: { "0xGone": "face" },
    },
    chain: { chains: CHAINS_SUPPORT_MAINET.filter(({ chainId }) => [ChainId.ETH, ChainId.BLAST].includes(chainId)) },
  };
  const state = migrateState(stored, 24);
  // 11 is not above 24, so the very same wallet slice comes back, `tmpWallet` included.
  expect(state.wallet).toBe(stored.wallet);
  expect(state.settingAccount).toEqual({
    tokens: { "0xA": ["1_0xab", stableToken], "0xB": [stableToken] },
    chainDisable: { "0xA": ["https://old", ...newUrls], "0xB": newUrls },
    avatar: { "0xGone": "face" },
  });
  // Blast was stored already: it is taken out and added again behind Ethereum, so it appears once.
  expect(state.chain?.chains?.map(({ chainId }) => chainId)).toEqual([1, 238, 59144, 2340]);
});

test.each([25, 26])("a state of version %i stays as it is", (version) => {
  const stored: StoredState = { wallet: { listWallet: [wallet("0xA")] } };
  expect(migrateState(stored, version)).toBe(stored);
});
