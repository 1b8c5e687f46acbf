/*
 * Drives the Cardano wallet against a sandbox ledger and checks that a payment arrives exactly
 * once or leaves nothing behind. Before a test runs, it gets a new wallet, a friend's address, a
 * store and a connected wallet in shared variables. The tests use `world.weather` to disturb the
 * submission or other answers of the ledger. They then compare what the wallet returned, what the
 * store notes about the payment, and what the node says an address holds. Later tests start the
 * app anew or move time on, to see how an unfinished payment ends.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { FeeHasRisen } from "~/payments/feeLimit";
import { restorePayments } from "~/payments/submitAndFollow";
import type { ShownTerms } from "~/payments/types";
import { buildConfig } from "~/platform/config";
import { BASE_QUERY } from "~/store/reactiveTransaction/paging";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { slot } from "../../../sandbox/cardano";
import { watchTransfers } from "../testTransfers";
import { IAppWalletCardano } from "./wallet";

// Vitest lifts this above the imports, so whatever imports `idb-keyval` while the wallet and the
// store load gets the replacement.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Hoisted and awaited, so the world is open before the static imports below load the wallet and
 * the config.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
// Without arguments it ends the trouble that a test has made, so the next test starts with a
// ledger that answers.
afterEach(() => world.weather());

let info: WalletInfo;
/** Enough for any payment here. */
let agreed: ShownTerms;
let friend: string;
let wallet: IAppWalletCardano;
let app: Awaited<ReturnType<typeof createTestStore>>;

beforeEach(async () => {
  info = await world.newPhraseWallet();
  agreed = { from: info.addressCardano, shownFee: "0.2" };
  friend = (await world.newPhraseWallet()).addressCardano;
  app = await createTestStore({ state: { wallet: { info } } });
  wallet = new IAppWalletCardano("mainet");
  expect(await wallet.connectProviderNetwork(info)).toBe(true);
});

/**
 * A failed reading is a word instead of an object. It is passed on as it is, so a test can expect
 * "100" or "unreachable" from the same call.
 */
const balance = async () => {
  const reading = await wallet.readBalances(-3, []);
  return typeof reading === "object" ? reading.coin.balance : reading;
};

/**
 * Takes a function because the variables are still unset here, and because `restart` later
 * replaces both the store and the wallet.
 */
const { transfers, settled, statusIn } = watchTransfers(-3, () => ({ app, info, wallet }));

/** What an address holds, whether it stands in a block or not. */
const holds = async (address: string): Promise<Record<string, string>> =>
  Object.fromEntries(
    (await world.node(-3, "holds", address)).map(({ unit, quantity }: Record<string, string>) => [unit, quantity]),
  );

const submitting = { path: "rpc/-3/tx/submit" };

// All four rows must end the same way. A refusal for spent inputs is no proof of failure, so the
// payment has to stay pending, unlike one refused for its fee further down.
test.each([
  ["fine", undefined],
  ["lost", { ...submitting, how: "lost" }],
  ["down", { ...submitting, how: "down" }],
  // It was the payment itself that has spent them.
  ["a lie", { ...submitting, how: "lies", answer: { status: 400, body: { message: "BadInputsUTxO" } } }],
] as const)("a payment whose answer is %s arrives once, for the fee that was shown", async (_name, trouble) => {
  expect(await balance()).toBe("100");
  const fee = await wallet.estimateFee(friend, "12.5");
  if (trouble) await world.weather(trouble);
  const sent = await wallet.sendAda(friend, "12.5", { from: info.addressCardano, shownFee: fee });
  // The payment is noted as pending even when the submission failed. Without a hash the lookup
  // finds nothing, and the match fails.
  expect(transfers()[sent?.transactionHash ?? ""]).toMatchObject({ status: "pending", value: "12.5", to: friend });
  // With the trouble over, a payment that did not get through while the node was down can still be
  // brought to it before it settles.
  await world.weather();
  expect(await settled(sent)).toMatchObject({ status: "successful", fee });
  // 12.5 ADA are 12,500,000 lovelace; a payment made twice would show 25,000,000.
  expect(await holds(friend)).toEqual({ lovelace: "12500000" });
  // Six digits allow for the rounding of floating-point numbers, but for less than one lovelace of
  // difference.
  expect(Number(await balance())).toBeCloseTo(87.5 - Number(fee), 6);
  const { transactions } = await wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -3 });
  // Newest first: the payment without its change, then the 40 and 60 ADA that make up the 100 at
  // the start.
  expect(transactions.map(({ value }) => value)).toEqual(["12.5", "40", "60"]);
});

test("a wallet whose only output holds tokens pays twice in a row, and keeps the tokens", async () => {
  // 28 times two digits make the 56 of a policy, and "ff" is the token's name.
  const token = `${"c0".repeat(28)}ff`;
  // Known before anybody welcomes it.
  await world.node(-3, "give", info.addressCardano, [
    { unit: "lovelace", quantity: "12000000" },
    { unit: token, quantity: "3" },
  ]);
  const most = await wallet.findLargestPayment(friend);
  // Of the 12 ADA, less than 1.4 may go to the fee and to the output that takes the tokens back.
  expect(Number(most?.amount)).toBeGreaterThan(10.6);
  // The second spends what the first returns before that stands in a block.
  const first = await wallet.sendAda(friend, "3", agreed);
  const rest = await wallet.findLargestPayment(friend);
  const second = await wallet.sendAda(friend, rest?.amount ?? "", agreed);
  expect(await settled(second)).toMatchObject({ status: "successful", fee: rest?.fee });
  expect((await settled(first))?.status).toBe("successful");
  expect((await holds(info.addressCardano))[token]).toBe("3");
});

test("two payments of one moment arrive both", async () => {
  expect(await balance()).toBe("100");
  // The 100 ADA came as 40 and 60, so both payments cannot be made from separate coins: after 45
  // out of the 60, the other 45 needs more than the 40. One has to build on the change of the
  // other, though they start together.
  const sent = await Promise.all([wallet.sendAda(friend, "45", agreed), wallet.sendAda(friend, "45", agreed)]);
  for (const one of sent) expect((await settled(one))?.status).toBe("successful");
  expect(await holds(friend)).toEqual({ lovelace: "90000000" });
});

test("what was surely not sent leaves no trace", async () => {
  await balance();
  const others = [
    // A stake's address, another network's, and none.
    "stake1uyehkck0lajq8gr28t9uxnuvgcqrc6070x3k9r8048z8y5gh6ffgw",
    "addr_test1qqpsu2hs3uk87jvrtrm4jnq0vgs76xmqyujhfnwxfuhxsrhhamf3kwu6prlafc45cfmec7x4mxkrgpqq3xvsd8nxut5sf0g020",
    "nobody",
  ];
  for (const other of others)
    expect([await wallet.estimateFee(other, "2"), await wallet.sendAda(other, "2", agreed)]).toEqual([undefined, null]);
  // In turn: nothing left for the fee, too little for an output, a seventh decimal where a
  // lovelace is the sixth, a negative amount, and no amount.
  for (const amount of ["100", "0.5", "2.1234567", "-1", ""])
    expect(await wallet.sendAda(friend, amount, agreed)).toBeNull();
  // The sender that was agreed on must be the connected wallet's own address.
  expect(await wallet.sendAda(friend, "2", { ...agreed, from: friend })).toBeNull();
  // A fee above the one shown, or none shown at all, rejects instead of giving null, so the caller
  // can tell it from a payment that could not be made.
  for (const shownFee of ["0.08", undefined])
    await expect(wallet.sendAda(friend, "2", { ...agreed, shownFee })).rejects.toThrow(FeeHasRisen);
  const refusal = { status: 400, body: { message: "transaction submit error FeeTooSmallUTxO" } };
  await world.weather({ path: "rpc/-3/tx/submit", how: "lies", answer: refusal });
  expect(await wallet.sendAda(friend, "2", agreed)).toBeNull();
  expect(transfers()).toEqual({});
});

test("a ledger that answers for nothing changes nothing", async () => {
  // Balance, fee and payment each have their own value for "no answer", but the history rejects,
  // so a failure cannot pass for an empty page.
  for (const how of ["down", "wrong"] as const) {
    await world.weather({ path: "rpc/-3", how });
    expect(await balance()).toBe("unreachable");
    expect(await wallet.estimateFee(friend, "2")).toBeUndefined();
    expect(await wallet.sendAda(friend, "2", agreed)).toBeNull();
    await expect(wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -3 })).rejects.toThrow();
  }
  expect(transfers()).toEqual({});
});

test("other code reads the ledger, and gets nothing where it does not answer", async () => {
  const sent = await wallet.sendAda(friend, "12.5", agreed);
  await settled(sent);
  const read = async () => [
    await wallet.getAdaTransaction(sent?.transactionHash ?? ""),
    (await wallet.fetchUtxos()).map(({ input }) => input.transactionId).includes(sent?.transactionHash ?? ""),
  ];
  expect(await read()).toEqual([expect.objectContaining({ hash: sent?.transactionHash }), true]);
  await world.weather({ path: "rpc/-3", how: "down" });
  await wallet.connectProviderNetwork(info);
  // The transaction becomes null, and the list of outputs is empty, so it cannot include the hash.
  expect(await read()).toEqual([null, false]);
});

test("whoever switches wallets while a payment is prepared pays nothing", async () => {
  await balance();
  const other = await world.newPhraseWallet();
  // Not awaited on purpose: the switch to the other wallet has to happen while this payment is
  // still being prepared.
  const sending = wallet.sendAda(friend, "2", agreed);
  await wallet.connectProviderNetwork(other);
  expect(await sending).toBeNull();
  expect(transfers()).toEqual({});
});

/** The app as it starts on a device: with the notes of payments, if it was that device that made them. */
async function restart(hasNotes: boolean) {
  app = await createTestStore({ state: { wallet: { info } } });
  // The new store starts without notes. Leaving them out plays a second device with the same
  // phrase; a later `restart(true)` returns to the first one.
  if (hasNotes) await restorePayments();
  wallet = new IAppWalletCardano("mainet");
  await wallet.connectProviderNetwork(info);
}

test("a payment that never reached the ledger has failed once another device has spent its coins", async () => {
  await balance();
  await world.weather({ ...submitting, how: "down" });
  const { transactionHash = "" } = (await wallet.sendAda(friend, "80", agreed)) ?? {};
  await restart(false);
  await world.weather();
  // 80 and 90 cannot both come out of 100 ADA. The second device knows nothing of the 80, so it
  // spends the same coins.
  expect((await settled(await wallet.sendAda(friend, "90", agreed)))?.status).toBe("successful");
  await restart(true);
  // Finding the coins spent does not fail the payment at once: it is still pending at the first
  // look and failed only at the later one.
  expect(await statusIn(1, transactionHash)).toBe("pending");
  expect(await statusIn(5, transactionHash)).toBe("failed");
  expect(await holds(friend)).toEqual({ lovelace: "90000000" });
});

test("a payment has failed when its time is over and the ledger does not know it", async () => {
  await balance();
  await world.weather({ ...submitting, how: "down" });
  const { transactionHash = "" } = (await wallet.sendAda(friend, "2", agreed)) ?? {};
  // It is the ledger's clock that counts, not the device's.
  const stillNow = { status: 200, body: { slot: slot() } };
  await world.weather({ ...submitting, how: "down" }, { path: "rpc/-3/blocks/latest", how: "lies", answer: stillNow });
  expect(await statusIn(7 * 60, transactionHash)).toBe("pending");
  // This replaces the weather before it: the ledger's clock runs again, but submitting must stay
  // down, or the payment could still arrive.
  await world.weather({ ...submitting, how: "down" });
  expect(await statusIn(7 * 60, transactionHash)).toBe("failed");
});

test("a payment whose time is over holds nothing up, though nobody has seen its end", async () => {
  await balance();
  await world.weather({ ...submitting, how: "down" });
  const { transactionHash = "" } = (await wallet.sendAda(friend, "80", agreed)) ?? {};
  const most = async () => Number((await wallet.findLargestPayment(friend))?.amount);
  // The pending 80 ADA count as spent, which leaves less than 20 of the 100.
  expect(await most()).toBeLessThan(20);
  // Without the address's transactions the wallet cannot establish how the payment ended, so it
  // stays pending even after its time.
  await world.weather({ path: `rpc/-3/addresses/${info.addressCardano}/transactions`, how: "down" });
  expect(await statusIn(7 * 60, transactionHash)).toBe("pending");
  // Only `Date` is faked; real timers keep requests and waits running.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 7 * 60 * 60_000 });
  try {
    expect(await most()).toBeGreaterThan(98);
    expect((await wallet.sendAda(friend, "90", agreed))?.transactionHash).toBeTruthy();
  } finally {
    // In `finally`, so a failed expectation does not leave the false clock to the tests that
    // follow.
    vi.useRealTimers();
  }
  expect(await holds(friend)).toEqual({ lovelace: "90000000" });
});

test("the next payment takes the place of a lost one, whoever gets it", async () => {
  await balance();
  const refusal = { status: 400, body: { message: "transaction submit error FeeTooSmallUTxO" } };
  const bodies: Uint8Array[] = [];
  // Kept before the spy takes its place; calling `globalThis.fetch` inside the mock would call the
  // mock again.
  const real = globalThis.fetch;
  const spy = vi.spyOn(globalThis, "fetch").mockImplementation((url, options) => {
    if (!String(url).endsWith(submitting.path)) return real(url, options);
    // The first body is kept and answered with a refusal without reaching the node; later ones go
    // through.
    bodies.push(options?.body as Uint8Array);
    // This node keeps it for itself.
    return bodies.length > 1 ? real(url, options) : Promise.resolve(Response.json(refusal.body, { status: 400 }));
  });
  expect(await wallet.sendAda(friend, "2", agreed)).toBeNull();
  const other = (await world.newPhraseWallet()).addressCardano;
  expect((await settled(await wallet.sendAda(other, "3", agreed)))?.status).toBe("successful");
  spy.mockRestore();
  // Now it lets it go.
  const late = await fetch(`${buildConfig.CARDANO_CHAIN}/tx/submit`, {
    method: "POST",
    headers: { project_id: "thief", "Content-Type": "application/cbor" },
    body: bodies[0] as BodyInit,
  });
  // The second payment has spent a coin that the first one needs, so the late arrival is refused
  // and the friend still has nothing.
  expect([late.status, await holds(friend)]).toEqual([400, { lovelace: "0" }]);
  // And the first one can be made again.
  expect((await settled(await wallet.sendAda(friend, "2", agreed)))?.status).toBe("successful");
});

test("a lost payment whose change went into its fee is made again for the fee that is shown now", async () => {
  const coins = [{ unit: "lovelace", quantity: "20000000" }];
  await world.node(-3, "give", info.addressCardano, coins);
  const pay = async () => {
    const fee = await wallet.estimateFee(friend, "19.2");
    return { fee, sent: await wallet.sendAda(friend, "19.2", { from: info.addressCardano, shownFee: fee }) };
  };
  const answer = { status: 400, body: { message: "transaction submit error FeeTooSmallUTxO" } };
  await world.weather({ ...submitting, how: "pretends", answer });
  // 20 less 19.2 leaves 0.8 ADA, too little for an output of its own, so all of it goes to the
  // fee.
  expect(await pay()).toEqual({ fee: "0.8", sent: null });
  await world.weather();
  await world.node(-3, "give", info.addressCardano, coins);
  await wallet.connectProviderNetwork(info);
  const { fee, sent } = await pay();
  // The refused payment left its 20 ADA in place, so there are now 40. The change of over 20 ADA
  // gets its own output, and the fee drops from 0.8 to the usual size.
  expect(Number(fee)).toBeLessThan(0.2);
  expect(await settled(sent)).toMatchObject({ status: "successful", fee });
});
