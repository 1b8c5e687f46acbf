import { hex } from "@scure/base";
import { expect, test } from "vitest";
import { type Facts, readRequest } from "./readRequest";

const account = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const friend = `0x${"ab".repeat(20)}`;
const token = `0x${"cd".repeat(20)}`;
const word = (value: string) => value.replace("0x", "").padStart(64, "0");
const inHex = (text: string) => `0x${hex.encode(new TextEncoder().encode(text))}`;

const read = (method: string, ...params: unknown[]) =>
  readRequest({ method, params }, { account, chainId: 56, asker: { host: "swap.example" } });
const readSend = (transaction: object) => read("eth_sendTransaction", { from: account, ...transaction });

const permit = (more: object = {}) => ({
  types: {
    EIP712Domain: [
      { name: "chainId", type: "uint256" },
      { name: "verifyingContract", type: "address" },
    ],
    Permit: [
      { name: "spender", type: "address" },
      { name: "value", type: "uint256" },
    ],
  },
  primaryType: "Permit",
  domain: { chainId: 1, verifyingContract: token },
  message: { spender: friend, value: "5", gift: "You get 100 ETH" },
  ...more,
});

test.each<[string, Partial<Facts>, object]>([
  ["a payment", { kind: "payment", receiver: friend, amount: "255" }, { to: friend, value: "0xff" }],
  ["nothing at all", { kind: "payment", amount: "0" }, { to: friend, value: "0x", data: "0x" }],
  ["a new contract", { kind: "creation", amount: undefined }, { data: "0x6000", value: "0x0" }],
  [
    "an approval of all tokens under the newer name of the call",
    { kind: "permission", permissions: [{ token, spender: friend, amount: "all" }] },
    { to: token, input: `0x095ea7b3${word(friend)}${"f".repeat(64)}` },
  ],
  [
    "a transfer of tokens, with coins on top",
    { kind: "call", amount: "1", transfer: { token, receiver: friend, amount: "7" } },
    { to: token, value: "0x1", data: `0xa9059cbb${word(friend)}${word("7")}` },
  ],
  [
    "a call that is cut short, so that it does something else",
    { kind: "call", permissions: [], message: `0x095ea7b3${word(friend)}` },
    { to: token, data: `0x095ea7b3${word(friend)}` },
  ],
])("a transaction reads as %s", (_name, facts, transaction) => {
  expect(readSend(transaction)).toMatchObject(facts);
});

test("a transaction with two meanings, or none, is not shown to anybody", () => {
  for (const transaction of [{ data: "0x12", input: "0x34" }, { value: "-1" }, { data: "0x123" }, { to: "friend" }])
    expect(() => readSend({ to: friend, ...transaction })).toThrow();
});

test("a structured message shows what is signed and nothing beside it, on the chain where it counts", () => {
  const facts = read("eth_signTypedData_v4", account, JSON.stringify(permit()));
  expect(facts).toMatchObject({ chainId: 1, permissions: [{ token, spender: friend, amount: "5" }] });
  expect(facts.message).toContain("value: 5");
  expect(facts.message).not.toContain("100 ETH");

  // Whoever reads on what is not signed sees one harmless token in place of all.
  const lie = permit({ message: { spender: friend, value: `0x${"f".repeat(64)}`, details: [{ token, amount: "1" }] } });
  expect(read("eth_signTypedData", account, JSON.stringify(lie)).permissions).toMatchObject([{ amount: "all" }]);

  const batch = permit({
    types: {
      Batch: [
        { name: "note", type: "string" },
        { name: "spender", type: "address" },
        { name: "details", type: "Details[]" },
      ],
      Details: [
        { name: "token", type: "address" },
        { name: "amount", type: "uint160" },
      ],
    },
    primaryType: "Batch",
    message: { note: "a\nspender: nobody", spender: friend, details: [{ token, amount: `0x${"f".repeat(40)}` }] },
  });
  const second = read("eth_signTypedData", account, JSON.stringify(batch));
  expect(second.message).not.toMatch(/^\s*spender: nobody/m);
  expect(second.permissions).toEqual([{ token, spender: friend, amount: "all" }]);
  expect(() => read("eth_signTypedData", account, "{}")).toThrow();
});

test("a message is shown whole, with its hidden signs, and bytes that nobody can read are called that", () => {
  const signIn = "swap.example wants you to sign in with your Ethereum account:";
  const messages: [string, Partial<Facts>][] = [
    [inHex("Xin chào 👨‍👩‍👧\nBạn"), { message: "Xin chào 👨‍👩‍👧\nBạn" }],
    ["pay 1\u202e00", { message: "pay 1⟨202E⟩00" }],
    [`0x${"9f".repeat(32)}`, { isUnreadable: true }],
    [signIn, { otherSite: undefined }],
    [signIn.replace("swap", "bank"), { otherSite: "bank.example" }],
  ];
  for (const [message, facts] of messages) expect(read("personal_sign", message, account)).toMatchObject(facts);
  // Letters, and still a digest: over WalletConnect it is signed as it is.
  expect(read("eth_sign", account, inHex("abcdefghijklmnopqrstuvwxyz012345"))).toMatchObject({ isUnreadable: true });
});
