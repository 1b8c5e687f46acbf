import { hex } from "@scure/base";
import { beforeAll, expect, test, vi } from "vitest";
import { createTestStore } from "~/store/testStore";
import { type Facts, readRequest } from "./readRequest";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const account = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const friend = `0x${"ab".repeat(20)}`;
const token = `0x${"cd".repeat(20)}`;
const word = (value: string) => value.replace("0x", "").padStart(64, "0");
const inHex = (text: string) => `0x${hex.encode(new TextEncoder().encode(text))}`;

beforeAll(() => createTestStore({}));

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
    { kind: "permission", permissions: [expect.objectContaining({ token, spender: friend, amount: "all" })] },
    { to: token, input: `0x095ea7b3${word(friend)}${"f".repeat(64)}` },
  ],
  [
    "a transfer of tokens, with coins on top",
    { kind: "call", amount: "1", transfers: [{ token, receiver: friend, amount: "7" }] },
    { to: token, value: "0x1", data: `0xa9059cbb${word(friend)}${word("7")}` },
  ],
  ...["4000aea0", "1296ee62", "9bd9bbc6"].map((call): [string, Partial<Facts>, object] => [
    `a transfer by ${call}, of which the receiver is told`,
    { transfers: [{ token, receiver: friend, amount: "7" }] },
    { to: token, data: `0x${call}${[friend, "7", "60", "0"].map(word).join("")}` },
  ]),
  [
    "a call that is cut short, so that it does something else",
    { kind: "call", permissions: [], message: `0x095ea7b3${word(friend)}` },
    { to: token, data: `0x095ea7b3${word(friend)}` },
  ],
  [
    "a collectible that is sent",
    { transfers: [{ token, owner: account.toLowerCase(), receiver: friend, id: "20", amount: "1" }] },
    { to: token, data: `0x42842e0e${word(account.toLowerCase())}${word(friend)}${word("14")}` },
  ],
  [
    "collectibles that are sent together",
    {
      transfers: [
        { token, owner: account.toLowerCase(), receiver: friend, id: "20", amount: "3" },
        { token, owner: account.toLowerCase(), receiver: friend, id: "21", amount: "1" },
      ],
    },
    {
      to: token,
      data: `0x2eb2c2d6${[account.toLowerCase(), friend, "a0", "100", "160", "2", "14", "15", "2", "3", "1", "0"].map(word).join("")}`,
    },
  ],
  [
    "an approval that may be one of a collectible",
    { permissions: [{ token, spender: friend, amount: "20", idOrAmount: "20" }] },
    { to: token, data: `0x095ea7b3${word(friend)}${word("14")}` },
  ],
  ...["095ea7b3", "39509351", "d73dd623", "cae9ca51", "3177029f", "c04a8a10"].map(
    (call): [string, Partial<Facts>, object] => [
      `an approval by ${call}, whose last digits the chain adds`,
      { kind: "permission", permissions: [expect.objectContaining({ token, spender: friend, amount: "256" })] },
      { to: token, data: `0x${call}${word(friend)}${word("100").slice(0, -2)}` },
    ],
  ),
  [
    "an approval of a whole collection",
    { kind: "permission", permissions: [{ token, spender: friend, amount: "all", id: "any" }] },
    { to: token, data: `0xa22cb465${word(friend)}${word("1")}` },
  ],
  ...["558a7297", "110496e5", "959b8c3f"].map((call): [string, Partial<Facts>, object] => [
    `an approval of everything by ${call}`,
    { kind: "permission", permissions: [{ token, spender: friend, amount: "all" }] },
    { to: token, data: `0x${call}${word(friend)}${word("1")}` },
  ]),
])("a transaction reads as %s", (_name, facts, transaction) => {
  expect(readSend(transaction)).toMatchObject(facts);
});

test("a transaction with two meanings, none, or no end is not shown to anybody", () => {
  const head = [account.toLowerCase(), friend, "a0", "a0", "a0", "1000"].map(word).join("");
  const endless = { data: `0x2eb2c2d6${head}${word("1").repeat(4096)}` };
  const betweenWords = `0x2eb2c2d6${[account.toLowerCase(), friend, "a1", "e1", "0", "0"].map(word).join("")}`;
  for (const transaction of [
    { data: betweenWords },
    { data: "0x12", input: "0x34" },
    { value: "-1" },
    endless,
    { data: "0x123" },
    { to: "friend" },
    // In a list they pass for the text in it, and no sheet can draw them.
    { to: [friend] },
    { data: ["0x1234"] },
    // A contract without code would keep the coins for ever.
    { to: undefined, value: "0x1" },
  ])
    expect(() => readSend({ to: friend, ...transaction })).toThrow();
});

test("a call that is only signed may take anything later, unless it says what it does", () => {
  const data = `0x12345678${word("7")}`;
  const isUnreadable = (method: string, call: string) => Boolean(read(method, { to: token, data: call }).isUnreadable);
  expect(isUnreadable("eth_signTransaction", data)).toBe(true);
  expect(isUnreadable("eth_sendTransaction", data)).toBe(false);
  expect(isUnreadable("eth_signTransaction", `0xa9059cbb${word(friend)}${word("7")}`)).toBe(false);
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

test("a call that a token carries out itself is read, on the chain that only its salt names", () => {
  const sendSeven = `0xa9059cbb${word(friend)}${word("7")}`;
  const fields = (types: Record<string, string>) => Object.entries(types).map(([name, type]) => ({ name, type }));
  const signed = permit({
    types: {
      EIP712Domain: fields({ verifyingContract: "address", salt: "bytes32" }),
      MetaTransaction: fields({ nonce: "uint256", from: "address", functionSignature: "bytes" }),
    },
    primaryType: "MetaTransaction",
    domain: { verifyingContract: token, salt: `0x${word("89")}` },
    message: { nonce: 0, from: account, functionSignature: sendSeven },
  });
  const facts = {
    kind: "transfer",
    chainId: 137,
    transfers: [{ token, receiver: friend, amount: "7" }],
    isUnknown: false,
  };
  expect(read("eth_signTypedData_v4", account, JSON.stringify(signed))).toMatchObject(facts);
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
  // Each hidden sign is written out with six letters.
  const long = `${signIn.replace("swap", "bank")}${"\u200b".repeat(100_000)}Pay`;
  const facts = read("personal_sign", inHex(long), account);
  expect(facts).toMatchObject({ otherSite: "bank.example", length: long.length });
  expect(facts.message).toMatch(/^bank\.example wants .*….*Pay$/s);
  expect(facts.message?.length).toBeLessThan(11_000);
});

test("32 bytes may be the digest of an order or a payment, also when they look like a text", () => {
  const isUnreadable = (method: string, ...params: string[]) => Boolean(read(method, ...params).isUnreadable);
  const [digest, code] = ["abcdefghijklmnopqrstuvwxyz-01234", "abcdefghijklmnopqrstuvwxyz012345"];
  for (const [text, is] of [
    [digest, true],
    [code, false],
    [`${digest}5`, false],
  ] as const)
    expect([text, inHex(text)].map((message) => isUnreadable("personal_sign", message, account))).toEqual([is, is]);
  // Over WalletConnect this one is signed as it is.
  expect(isUnreadable("eth_sign", account, inHex(code))).toBe(true);
});
