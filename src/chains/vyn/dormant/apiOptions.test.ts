import { TypeRegistry } from "@polkadot/types";
import { expect, test, vi } from "vitest";
import {
  chainJsonRpc,
  getApiOptions,
  jsonrpcFromDefinitions,
  types,
  typesBundle,
  typesFromDefinitions,
} from "./apiOptions";
import { vynDefinitions } from "./definitions";

// One runtime of the chain defines a type in another way up to its version 9.
vi.mock("./definitions", async (original) => {
  const definitions = await original<typeof import("./definitions")>();
  const dravin = [
    { minmax: [0, 9], types: { CurrencyId: "u8" } },
    { minmax: [10, null], types: {} },
  ];
  return { ...definitions, versionedTypes: { ...definitions.versionedTypes, dravin } };
});

// The reference client of Substrate chains reads the definitions and encodes by them.
const reference = new TypeRegistry();
reference.register(typesFromDefinitions(vynDefinitions));

const ALICE = `0x${"a1".repeat(32)}`;
const [a1, zeros] = ["a1".repeat(32), "00".repeat(16)];

test.each([
  ["CurrencyId", { Token: "Native" }, "0000"],
  ["CurrencyId", { Token: { Token: { id: 7 } } }, "000107000000"],
  ["TradingPair", [{ DexShare: [{ Token: "Native" }, { Token: "Native" }] }, { Token: "Native" }], "01000000000000"],
  ["NorvaneTokensDestroyWitness", { accounts: 1, sufficients: 64, approvals: 0 }, "04010100"],
  ["NorvaneTokensAssetBalance", { free: 1, reserved: 0, is_frozen: true }, `01${"00".repeat(15)}${zeros}0100`],
  [
    "SupportNftTokenInfo",
    {
      metadata: "0xabcd",
      owner: ALICE,
      data: {
        attributes: new Map([
          ["0x02", "0x0304"],
          ["0x01", "0x"],
        ]),
      },
    },
    `08abcd${a1}080401000402080304`,
  ],
  [
    "OskelRuntimeOpaqueSessionKeys",
    { grandpa: ALICE, beefy: `0x${"bb".repeat(33)}` },
    `${a1}${"00".repeat(96)}${"bb".repeat(33)}`,
  ],
  [
    "NorvaneBridgeNativeTransferOutboundTransferInfo",
    { from: ALICE, to: "0x01", amount: 0, target_chain: 258, service_fee: 0 },
    `${a1}0401${zeros}0201${zeros}`,
  ],
])("%s %j is encoded as the chain stores it", (name, value, bytes) => {
  expect(reference.createType(name, value).toHex()).toBe(`0x${bytes}`);
});

test("all types are made of types that exist", () => {
  const names = Object.values(vynDefinitions).flatMap((set) => Object.keys(set.types));
  expect(() => names.map((name) => reference.createType(name).toU8a())).not.toThrow();
});

test("a runtime's own types replace the common ones, for its versions only", () => {
  const { velora, dravin } = typesBundle.spec;
  expect(dravin.types).toEqual([
    { minmax: [0, 9], types: { ...types, CurrencyId: "u8" } },
    { minmax: [10, null], types },
  ]);
  expect(velora.types).toEqual([{ minmax: [0, null], types }]);
  expect(types).toHaveProperty("NorvaneBridgeNativeTransferOutboundTransferInfo");
  expect(types).not.toHaveProperty("BscPrimitivesBscHeader");
});

test("the caller's options are completed, not replaced", () => {
  expect(getApiOptions()).toEqual({ derives: {}, rpc: chainJsonRpc, types: {}, typesBundle });
  const own = {
    rpc: { chain: { getHeader: {} }, memo: {} },
    types: { Amount: "u8" },
    typesBundle: {},
    noInitWarn: true,
  };
  const { author, state, system } = chainJsonRpc;
  expect(getApiOptions(own)).toEqual({ ...own, derives: {}, rpc: { author, state, system, ...own.rpc } });
});

test("sets of definitions are joined: the later type remains, and methods are listed with their names", () => {
  const watch = { type: "Text", pubsub: ["watch", "onWatch", "unwatch"] };
  const definitions = {
    first: { rpc: {}, types: { Amount: "u8", Price: "u8" } },
    memo: { rpc: { memo: { watch } }, types: { Amount: "u16" } },
  };
  expect(typesFromDefinitions(definitions, { Price: "u4", Memo: "Text" })).toEqual({
    Amount: "u16",
    Price: "u8",
    Memo: "Text",
  });
  const names = { jsonrpc: "memo_watch", section: "memo", method: "watch" };
  expect(jsonrpcFromDefinitions(definitions)).toEqual({
    memo: { watch: { ...watch, ...names, isSubscription: true } },
  });
  expect(chainJsonRpc.chain?.getHeader).toMatchObject({ jsonrpc: "chain_getHeader", isSubscription: false });
});
