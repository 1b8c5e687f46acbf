import { beforeAll, expect, test, vi } from "vitest";
import { constructTokenId } from "~/core/ids";
import {
  getPriceAllAssestSuccess,
  initSmartContractSupport,
  updateAllBalanceSmartContract,
} from "~/store/contract/actions";
import { createTestStore } from "~/store/testStore";
import { type Facts, readRequest } from "./readRequest";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const account = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const friend = `0x${"ab".repeat(20)}`;
const token = `0x${"cd".repeat(20)}`;
const word = (value: string) => value.replace("0x", "").padStart(64, "0");

/** Two tokens that the wallet holds, and a dear one of which it has none. */
const [cheap, dear, foreign] = ["c1", "c2", "c3"].map((digits) => `0x${digits.repeat(20)}`) as [string, string, string];

beforeAll(async () => {
  const { store } = await createTestStore({});
  const tokens = [cheap, dear, foreign].map((address) => {
    const id = constructTokenId(56, address);
    return { id, address, decimal: 0, chainId: 56, token_id: address };
  });
  store.dispatch(initSmartContractSupport(Object.fromEntries(tokens.map((one) => [one.id, one])) as never));
  const balances = tokens.map(({ id }, at) => [id, { balance: ["7", "5", "0"][at] }]);
  store.dispatch(updateAllBalanceSmartContract(Object.fromEntries(balances)));
  const prices = { [cheap]: { price: 1 }, [dear]: { price: 2 }, [foreign]: { price: 9 } };
  store.dispatch(getPriceAllAssestSuccess(prices as never, "USD"));
});

/** A structured message whose fields are as they look: texts, numbers, records and lists. */
function structured(message: Record<string, unknown>) {
  const types: Record<string, { name: string; type: string }[]> = {
    EIP712Domain: [{ name: "verifyingContract", type: "address" }],
  };
  const typeOf = (value: unknown): string => {
    if (Array.isArray(value)) return `${typeOf(value[0])}[]`;
    if (typeof value !== "object")
      return /^0x.{40}$/.test(String(value)) ? "address" : /^0x.{64}/.test(String(value)) ? "bytes" : "uint256";
    const name = `Record${Object.keys(types).length}`;
    types[name] = [];
    types[name] = Object.entries(value as object).map(([field, one]) => ({ name: field, type: typeOf(one) }));
    return name;
  };
  return JSON.stringify({ primaryType: typeOf(message), types, domain: { verifyingContract: token }, message });
}

const coin = `0x${"0".repeat(40)}`;
const deadline = "1900000000";
const item = (itemType: number, of: string, id: string, least: string, most = least) => ({
  itemType,
  token: of,
  identifierOrCriteria: id,
  startAmount: least,
  endAmount: most,
});

const limitOrder = {
  maker: account,
  receiver: coin,
  makerAsset: token,
  takerAsset: friend,
  makingAmount: "999",
  takingAmount: "5000",
};
const sendSeven = `0xa9059cbb${word(friend)}${word("7")}`;

test.each<[string, Partial<Facts>, Record<string, unknown>]>([
  [
    "a signed transfer",
    { kind: "transfer", transfers: [{ token, owner: account, receiver: friend, amount: "1000" }] },
    { from: account, to: friend, value: "1000", validAfter: "0", validBefore: deadline, nonce: "7" },
  ],
  [
    "a permit for a collectible",
    { kind: "permission", permissions: [{ token, spender: friend, id: "20", amount: "1" }] },
    { spender: friend, tokenId: "20", nonce: "0", deadline },
  ],
  [
    "a permit for a whole collection",
    { kind: "permission", permissions: [{ token, spender: friend, amount: "all" }] },
    { owner: account, operator: friend, approved: true, nonce: "0", deadline },
  ],
  [
    "a permit for several tokens, with a note of what shall come back",
    {
      permissions: [
        { token: coin, spender: friend, amount: "5" },
        { token: friend, spender: friend, amount: "6" },
      ],
    },
    {
      permitted: [
        { token: coin, amount: "5" },
        { token: friend, amount: "6" },
      ],
      spender: friend,
      deadline,
      witness: { outputs: [{ token, amount: "9", recipient: account }] },
    },
  ],
  [
    "tokens on sale for the chain's coin",
    { kind: "order", offers: [{ given: [{ token, amount: "5" }], returned: [{ token: undefined, amount: "9" }] }] },
    { sellToken: token, buyToken: `0x${"Ee".repeat(20)}`, receiver: account, sellAmount: "5", buyAmount: "9" },
  ],
  [
    "a collectible on sale",
    { kind: "order", offers: [{ given: [{ token: friend, id: "20", amount: "1" }], returned: [{ amount: "90" }] }] },
    {
      offerer: account,
      offer: [item(2, friend, "20", "1")],
      consideration: [
        { ...item(0, coin, "0", "90", "95"), recipient: account },
        { ...item(0, coin, "0", "5"), recipient: friend },
      ],
    },
  ],
  [
    "tokens for which somebody else is paid",
    { kind: "order", offers: [{ given: [{ token, amount: "8" }], returned: [] }] },
    { sellToken: token, buyToken: friend, receiver: friend, sellAmount: "8", buyAmount: "9", validTo: deadline },
  ],
  [
    "tokens on sale, with a fee on top",
    { kind: "order", offers: [{ given: [{ token, amount: "8" }], returned: [{ token: friend, amount: "9" }] }] },
    { sellToken: token, buyToken: friend, receiver: coin, sellAmount: "5", buyAmount: "9", feeAmount: "3" },
  ],
  [
    "a permit for an exchange that pays what the note says",
    { kind: "order", offers: [{ given: [{ token, amount: "5" }], returned: [{ token: undefined, amount: "8" }] }] },
    {
      permitted: { token, amount: "5" },
      spender: "0x00000011F84B9aa48e5f8aA8B9897600006289Be",
      nonce: "1",
      witness: {
        baseOutputs: [
          { token: coin, startAmount: "9", endAmount: "8", recipient: account },
          { token: coin, startAmount: "1", endAmount: "1", recipient: friend },
        ],
      },
    },
  ],
  [
    "a permit for many tokens, of which what is worth most to the account comes first",
    { permissions: [dear, cheap, foreign, friend].map((one) => expect.objectContaining({ token: one })) },
    {
      permitted: [
        { token: friend, amount: "9".repeat(40) },
        { token: foreign, amount: "9".repeat(40) },
        { token: cheap, amount: "9".repeat(70) },
        { token: dear, amount: "4" },
      ],
      spender: friend,
    },
  ],
  [
    "an offer of somebody else's that the account takes",
    { kind: "order", offers: [{ given: [{ token, amount: "999" }], returned: [{ token: friend, amount: "1" }] }] },
    {
      order: [
        { makerToken: friend, takerToken: token, makerAmount: "1", takerAmount: "999", maker: friend, taker: account },
      ],
    },
  ],
  [
    "an offer whose price comes with it",
    { kind: "order", offers: [{ given: [{ token, amount: "999" }], returned: [], isPricedLater: true }] },
    { ...limitOrder, receiver: friend, makerTraits: String((1n << 249n) + 7n) },
  ],
  [
    "an older offer whose price a contract works out",
    { offers: [{ given: [{ token, amount: "999" }], returned: [], isPricedLater: true }] },
    { ...limitOrder, offsets: String(60n << 96n), interactions: `0x${"ab".repeat(60)}` },
  ],
  [
    "one of the oldest offers, whose price a contract works out",
    { offers: [{ given: [{ token, amount: "999" }], returned: [], isPricedLater: true }] },
    { ...limitOrder, getMakerAmount: "0x", getTakerAmount: `0xbf15fcd8${word(friend)}${word("40")}${word("0")}` },
  ],
  [
    "an offer for any piece of a collection",
    { offers: [{ given: [{ token, amount: "9" }], returned: [{ token: friend, amount: "1", id: "any" }] }] },
    {
      offerer: account,
      offer: [item(1, token, "0", "9")],
      consideration: [{ ...item(4, friend, "0", "1"), recipient: account }],
    },
  ],
  [
    "older offers at their price, each of which can be taken alone",
    {
      offers: ["5000", "1"].map((amount) => ({
        given: [{ token, amount: "999" }],
        returned: [{ token: friend, amount }],
      })),
    },
    {
      tree: [
        { ...limitOrder, getTakerAmount: "0x" },
        { ...limitOrder, offsets: "0", takingAmount: "1" },
      ],
    },
  ],
  [
    "a transfer that somebody else sends in the account's name",
    { kind: "transfer", transfers: [{ token: friend, receiver: friend, amount: "7" }], isUnknown: false },
    { from: account, to: friend, value: "0", gas: "1", data: sendSeven },
  ],
  ...[
    { gasPrice: "1000", gasToken: token, refundReceiver: friend, value: "0", operation: "0" },
    { gasPrice: "0", value: "1000", operation: "0" },
    { gasPrice: "0", value: "0", operation: "1" },
  ].map((more): [string, Partial<Facts>, Record<string, unknown>] => [
    `a transfer that may cost more, as ${JSON.stringify(more)}`,
    { kind: "transfer", transfers: [{ token: friend, receiver: friend, amount: "7" }], isUnknown: true },
    { to: friend, data: sendSeven, safeTxGas: "9", baseGas: "9", nonce: "3", ...more },
  ]),
  [
    "a transfer beside a call that nobody knows",
    { kind: "transfer", transfers: [{ token: friend, receiver: friend, amount: "7" }], isUnknown: true },
    {
      calls: [
        { to: friend, value: "0", data: sendSeven },
        { to: friend, value: "0", data: "0x12345678" },
      ],
    },
  ],
  ["something that nobody knows", { kind: "message", isUnknown: true }, { cups: "2" }],
])("a structured message reads as %s", (_name, facts, message) => {
  const call = { method: "eth_signTypedData_v4", params: [account, structured(message)] };
  const context = { account, chainId: 56, asker: { host: "swap.example" } };
  expect(readRequest(call, context)).toMatchObject(facts);
});
