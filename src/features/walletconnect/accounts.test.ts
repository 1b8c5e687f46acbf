import { beforeAll, expect, test } from "vitest";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { checkActiveAccountWCV2 } from "./accounts";
import { WalletConnectHelper } from "./names";

const info = { address: "0xAb", addressSolana: "So1", addressPolkadot: "1Dot" } as WalletInfo;
beforeAll(() => createTestStore({ state: { wallet: { info } } }));

test.each([
  ["eip155:56", "0xaB", true],
  ["eip155:56", "0xCd", false],
  ["solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp", "So1", true],
  ["solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp", "so1", false],
  ["polkadot:91b171bb158e2d3848fa23a9f1c25182", "1Dot", true],
  ["eip155:987654321", "anyone", true],
  ["cosmos:hub-4", "anyone", true],
])("on %s the account %s is the active one: %s", (chain, address, isActive) => {
  expect(checkActiveAccountWCV2(chain, address)).toBe(isActive);
});

test.each([
  ["eip155:56:0xAb", "eip155:56", "0xAb"],
  ["eip155", undefined, ""],
  ["eip155::0xAb", undefined, "0xAb"],
])("the account %s is on the chain %s", (account, chain, address) => {
  expect(WalletConnectHelper.getAddressAndChainNamespacedFromNamespacedAddress(account)).toEqual({ chain, address });
});
