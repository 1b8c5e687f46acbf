/*
 * Runs the Solana wallet against a simulated world with a node and an explorer, whose failures the
 * tests set through world.weather. Before each test a new wallet is connected that holds 10 SOL
 * and 1000 USDT, and a second new one, friend, serves as the receiver. Payments go out through the
 * wallet, their records are watched in the app's store, and holds reads what the node itself has
 * for an address. The exact fees and balances below are counted from those starting amounts.
 */
import { base58 } from "@scure/base";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { ed25519 } from "~/keys/curves";
import { FeeHasRisen } from "~/payments/feeLimit";
import { restorePayments } from "~/payments/submitAndFollow";
import type { ShownTerms } from "~/payments/types";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { fetchNFTsSuccess } from "~/store/nft/actions";
import { BASE_QUERY } from "~/store/reactiveTransaction/paging";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { watchTransfers } from "../testTransfers";
import { transfer } from "./instructions";
import { tokenAccountOf } from "./programAddresses";
import { prepare } from "./transaction";
import { IAppWalletSolana } from "./wallet";
import { checkAndCreateWrapSOLInstructions, WSOL } from "./wrapping";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * vi.hoisted runs before the static imports, so the world is open before the wallet's modules
 * load; that is why its module is imported dynamically here.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
// Clears a test's failures, which would otherwise reach into the next test's beforeEach.
afterEach(() => world.weather());

const USDT = "Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB";

let info: WalletInfo;
/** Enough for any payment here. */
let agreed: ShownTerms;
/**
 * New in each test, so it has no token account yet and its first tokens cost a deposit.
 */
let friend: string;
let wallet: IAppWalletSolana;
let app: Awaited<ReturnType<typeof createTestStore>>;

beforeEach(async () => {
  info = await world.newPhraseWallet();
  agreed = { from: info.addressSolana, shownFee: "0.01" };
  friend = (await world.newPhraseWallet()).addressSolana;
  app = await createTestStore({ state: { wallet: { info, listWallet: [info] } } });
  wallet = new IAppWalletSolana("mainet");
  expect(await wallet.connectProviderNetwork(info)).toBe(true);
  // Later amounts are counted from these two, so a different start must fail here.
  expect(await balances()).toEqual(["10", "1000"]);
});

/**
 * SOL and USDT as shown to the user; when nothing could be read, the reading's own word for it,
 * such as "unreachable".
 */
const balances = async () => {
  const reading = await wallet.readBalances(-2, [`-2_${USDT}`]);
  return typeof reading === "object" ? [reading.coin.balance, reading.tokens[`-2_${USDT}`]?.balance] : reading;
};

/**
 * The callback is needed because app and wallet are assigned anew, in beforeEach and within tests;
 * values passed here would still be undefined.
 */
const { transfers, settled, statusIn } = watchTransfers(-2, () => ({ app, info, wallet }));

/** Base units: coins, then USDT. */
const holds = async (address: string) => (await world.node(-2, "holds", address)).slice(0, 2);

const broadcasting = { path: "rpc/-2", containing: "sendTransaction" };
const answering = (error: { code: number; message: string; data?: unknown }) => ({
  ...broadcasting,
  how: "lies" as const,
  answer: { error },
});

// The failures touch only sendTransaction, so balances and statuses can still be read while a
// broadcast goes wrong.
test.each([
  ["fine", undefined],
  ["lost", { ...broadcasting, how: "lost" }],
  ["down", { ...broadcasting, how: "down" }],
  ["a lie", answering({ code: -32005, message: "Node is behind by 42 slots" })],
] as const)("payments whose answer is %s arrive once, and cost what was shown", async (_name, trouble) => {
  // The place for the first tokens of a receiver costs a deposit.
  const fees = [
    await wallet.estimateFee(friend, "1.5"),
    await wallet.estimateFee(friend, "2.25", { address: USDT, decimals: 6 }),
  ];
  // One signature costs 5000 lamports, 0.000005 SOL. The second sum adds 0.00148844 SOL for
  // friend's new token account.
  expect(fees).toEqual(["0.000005", "0.00149344"]);
  if (trouble) await world.weather(trouble);
  const coins = await wallet.sendSol(friend, "1.5", { ...agreed, shownFee: fees[0] });
  const tokens = await wallet.sendSpl("USDT", USDT, friend, "2.25", 6, { ...agreed, shownFee: fees[1] });
  // An unanswered or failed broadcast may still have arrived, so the payment is kept as pending
  // and not given up.
  expect(Object.values(transfers()).map(({ status }) => status)).toEqual(["pending", "pending"]);
  await world.weather();
  expect(await settled(coins)).toMatchObject({ status: "successful", value: "1.5", to: friend, fee: "0.000005" });
  expect(await settled(tokens)).toMatchObject({
    status: "successful",
    contractInfo: { address: USDT, symbol: "USDT" },
    fee: fees[1],
  });
  expect(await holds(friend)).toEqual(["1500000000", "2250000"]);
  // 10 - 1.5 - 0.000005 - 0.00149344 = 8.49850156, so the fees shown beforehand are the ones
  // charged.
  expect(await balances()).toEqual(["8.49850156", "997.75"]);
  expect(Object.values((await wallet.getBalanceWallet()) ?? {})).toMatchObject([
    { balance: "8.49850156", chainId: -2 },
  ]);
  // Friend's token account exists by now, so only the fee is left; fee is in lamports, feeDisplay
  // in SOL.
  expect(await wallet.estimateSplTransfer(USDT, friend, "1")).toEqual({ fee: "5000", feeDisplay: "0.000005" });
});

test("what was surely not sent leaves no trace, and says why where the person can help it", async () => {
  // Besides bad receivers: 11 is more than the 10 SOL held, 0.1234567891 has ten decimals where
  // SOL has nine, from names another wallet, 1001 is more than the 1000 USDT held, 9 contradicts
  // the mint's 6 decimals, and friend's address is no mint.
  const refusals = [
    await wallet.sendSol("nobody", "1", agreed),
    await wallet.sendSol(tokenAccountOf(friend, USDT), "1", agreed),
    // A token's own address looks like somebody's, and would keep the coins for ever.
    await wallet.sendSol(USDT, "1", agreed),
    await wallet.sendSpl("USDT", USDT, USDT, "1", 6, agreed),
    await wallet.sendSol(friend, "11", agreed),
    await wallet.sendSol(friend, "0.1234567891", agreed),
    await wallet.sendSol(friend, "1", { ...agreed, from: friend }),
    await wallet.sendSpl("USDT", USDT, friend, "1001", 6, agreed),
    await wallet.sendSpl("USDT", USDT, friend, "1", 9, agreed),
    await wallet.sendSpl("", friend, friend, "1", undefined, agreed),
  ];
  expect(refusals).toEqual(refusals.map(() => null));
  // The receiver's account was closed meanwhile: the deposit was not shown. Nor was any fee for the other one.
  const dearer = [
    wallet.sendSpl("USDT", USDT, friend, "1", 6, { ...agreed, shownFee: "0.000005" }),
    wallet.sendSol(friend, "1", { ...agreed, shownFee: undefined }),
  ];
  // Any other error becomes false, and a payment that went through becomes a result, so neither
  // can pass for the expected fee.
  const fees = dearer.map((one) => one.catch((error) => error instanceof FeeHasRisen && error.fee));
  expect(await Promise.all(fees)).toEqual(["0.00149344", "0.000005"]);
  // Friend holds nothing, and 0.0001 SOL would leave the new account below the 0.001 it must hold.
  // Unlike the refusals above, this one tells the caller the reason and the minimum.
  const tooLittle = {
    transactionHash: "",
    error: { message: "minimumTransferForRent", context: { minimumAmount: "0.001" } },
  };
  expect(await wallet.sendSol(friend, "0.0001", agreed)).toEqual(tooLittle);
  expect(await holds(friend)).toEqual(["0", "0"]);
  const older =
    "Transaction simulation failed: Transaction results in an account (1) without insufficient funds for rent";
  await world.weather(answering({ code: -32002, message: older, data: { err: { InsufficientFundsForRent: {} } } }));
  expect(await wallet.sendSol(friend, "1", agreed)).toEqual(tooLittle);
  expect(transfers()).toEqual({});
});

test("a node that answers for nothing changes nothing", async () => {
  // Both ways of failing hit node and explorer alike, and a new wallet instance is used so that
  // nothing an earlier one has read can answer.
  for (const how of ["down", "wrong"] as const) {
    await world.weather({ path: "rpc/-2", how }, { path: "explorer/-2", how });
    wallet = new IAppWalletSolana("mainet");
    await wallet.connectProviderNetwork(info);
    expect([await balances(), await wallet.getBalanceWallet()]).toEqual(["unreachable", null]);
    expect(await wallet.estimateFee(friend, "2")).toBeUndefined();
    expect(await wallet.estimateFee(friend, "2", { address: USDT })).toBeUndefined();
    expect(await wallet.estimateSolTransfer(friend, "2")).toEqual({ fee: "0", feeDisplay: "0" });
    expect([await wallet.sendSol(friend, "2", agreed), await wallet.getAssetMeta(USDT)]).toEqual([null, null]);
    // An empty history would look like a true one, so a failed reading must reject.
    await expect(wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -2 })).rejects.toThrow();
  }
  expect(transfers()).toEqual({});
});

test("a payment that never reached the chain has failed when its time is over, on its own network", async () => {
  await world.weather({ ...broadcasting, how: "down" });
  const sent = await wallet.sendSol(friend, "2", agreed);
  // The app ended before its state was written: only the note of the payment is left.
  app = await createTestStore({ state: { wallet: { info, listWallet: [info] } } });
  await restorePayments();
  expect(await statusIn(1, sent?.transactionHash)).toBe("pending");
  const main = wallet;
  // The same wait on another network must not settle it: testnet knows nothing of a payment made
  // on the main one.
  wallet = new IAppWalletSolana("testnet");
  expect(await statusIn(5, sent?.transactionHash)).toBe("pending");
  wallet = main;
  expect(await statusIn(5, sent?.transactionHash)).toBe("failed");
  expect(await holds(friend)).toEqual(["0", "0"]);
});

test("the history tells coins and tokens page by page", async () => {
  const [coins, tokens] = [
    await wallet.sendSol(friend, "1.5", agreed),
    await wallet.sendSpl("USDT", USDT, friend, "2", 6, agreed),
  ];
  await Promise.all([settled(coins), settled(tokens)]);
  const own = info.addressSolana;
  const ask = (page: number, contractAddress = "") =>
    wallet.readHistory({ ...BASE_QUERY, offset: 2, address: info.address, chainId: -2, page, contractAddress });

  // The token's payment moved no coins, but it filled a place on the node's page.
  const first = await ask(1);
  // found counts what the node's page held, so it is 2 although one transaction is listed;
  // counting the list would make a full page look like the last.
  expect(first).toMatchObject({ found: 2, transactions: [{ id: coins?.transactionHash, from: own, to: friend }] });
  expect(first.transactions[0]).toMatchObject({ value: "1.5", fee: "0.000005", status: "successful" });
  expect((await ask(1, USDT)).transactions).toMatchObject([
    { id: tokens?.transactionHash, from: own, to: friend, value: "2", contractInfo: { address: USDT, decimals: 6 } },
    { to: own, value: "1000" },
  ]);
  expect((await ask(2, USDT)).found).toBe(0);

  const [sent, got] = (await wallet.getSplTransferHistory(USDT, { limit: 2 })).transactions;
  expect(sent).toMatchObject({ signatures: [tokens?.transactionHash], from: own, to: friend, value: "2" });
  // The page goes on after lastSignature, so sent is not repeated and only the older transfer
  // follows.
  const older = await wallet.getSplTransferHistory(USDT, { lastSignature: sent?.signatures[0] });
  expect(older).toEqual({ transactions: [got], hasGap: true });
  expect(await wallet.getTransactionFee(sent?.signatures[0] ?? "")).toBe("0.000005");
});

test("a transfer that was broadcast elsewhere is recorded and followed", async () => {
  const own = info.addressSolana;
  const [id = ""] = (await wallet.sendSolanaTransactions({ swapTx: await wallet.createWrapTransaction("1") })) ?? [];
  // Not awaited yet, so that the record can be looked for in the store while the transfer is being
  // followed.
  const following = wallet.addPendingTransaction(own, tokenAccountOf(own, WSOL), id, "1");
  await vi.waitFor(() => expect(transfers()[id]).toMatchObject({ from: own, value: "1", chainId: -2 }));
  await following;
  expect((await settled({ transactionHash: id }))?.status).toBe("successful");

  const notify = vi.spyOn(LocalNotifications, "transactionNotificationNFT");
  await wallet.addListenerTransactionNFT(id, "Sea Shell");
  await vi.waitFor(() => expect(notify).toHaveBeenCalledWith(true, "Sea Shell"));
});

test("names lead to whom they pay, and addresses are never taken for names", async () => {
  const sandy = await wallet.resolveENS(" sandy.sol ");
  expect(sandy).toBe(await wallet.resolveENS("Sandy"));
  // Two undefined results would also pass the comparison above; this rules them out.
  expect(IAppWalletSolana.isAddress(sandy ?? "")).toBe(true);
  expect(await wallet.resolveAddressToDomain(sandy ?? "")).toBe("sandy.sol");
  expect(await wallet.resolveAddressToDomain(friend)).toBeUndefined();
  const none = ["nobody.sol", ".sol", friend, tokenAccountOf(friend, USDT), info.addressTron, info.address];
  expect(await Promise.all(none.map((name) => wallet.resolveENS(name)))).toEqual(none.map(() => undefined));
});

test("a token is described by the public list, by itself or by the explorer", async () => {
  const usdt = { id: `-2_${USDT}`, address: USDT, symbol: "USDT", decimal: 6, chainId: -2, token_id: `c501_t${USDT}` };
  expect(await wallet.getAssetMeta(USDT)).toMatchObject(usdt);
  expect(await wallet.getAssetMeta(friend)).toBeNull();
  expect(await wallet.getAssetMeta(tokenAccountOf(friend, USDT))).toBeNull();
  expect(await IAppWalletSolana.getAssetMeta(USDT)).toMatchObject(usdt);
  // The answer does not tell a mint from a wallet: friend's address passes too, while a token
  // account's and a bare symbol do not.
  const texts = [USDT, friend, WSOL, tokenAccountOf(friend, USDT), "USDT"];
  expect(await Promise.all(texts.map(IAppWalletSolana.isTokenAddress))).toEqual([true, true, true, false, false]);
});

test("the largest payment leaves what an account must hold, and the least gives the receiver as much", async () => {
  // Friend's account is empty and must be given its minimum, while the own account already holds
  // enough, so nothing more is required there.
  const [least = "", none] = [
    await wallet.findSmallestPayment(friend),
    await wallet.findSmallestPayment(info.addressSolana),
  ];
  expect([Number(least) > 0, none]).toEqual([true, "0"]);
  expect((await wallet.sendSol(friend, "0.000001", agreed))?.error?.message).toBe("minimumTransferForRent");
  expect((await settled(await wallet.sendSol(friend, least, agreed)))?.status).toBe("successful");
  // The largest amount is the balance less the fee and the 0.001 SOL that must stay, which is why
  // 0.001 is left at the end.
  const { amount = "", fee } = (await wallet.findLargestPayment(friend)) ?? {};
  expect([fee, Number(amount) > 9.99]).toEqual(["0.000005", true]);
  expect((await settled(await wallet.sendSol(friend, amount, agreed)))?.status).toBe("successful");
  expect((await balances())[0]).toBe("0.001");
});

test("texts are signed for pages, payments in disguise are not", async () => {
  const pubkey = info.addressSolana;
  const text = new TextEncoder().encode("Sign in");
  const signature = await wallet.signMessage({ pubkey, message: base58.encode(text) });
  expect(ed25519.verify(base58.decode(signature), text, base58.decode(pubkey))).toBe(true);

  // A real payment of one lamport, offered as a text: a signature over these bytes would authorise
  // it.
  const { message } = prepare(pubkey, friend, [transfer(pubkey, friend, 1n)]);
  // After the disguised payment come a key that is not this wallet's, a transaction with another
  // fee payer, and a wallet that was never connected.
  const refused = [
    await wallet.signMessage({ pubkey, message: base58.encode(message) }),
    await wallet.signMessage({ pubkey: friend, message: base58.encode(text) }),
    await wallet.signTransaction({
      feePayer: friend,
      recentBlockhash: friend,
      instructions: [],
      partialSignatures: [],
    }),
    await new IAppWalletSolana("mainet").signMessage({ pubkey, message: "" }),
  ];
  expect(refused).toEqual(["", "", "", ""]);
  // A refusal is an answer, but a message that is not base 58 throws.
  await expect(wallet.signMessage({ pubkey, message: "0OIl" })).rejects.toThrow();
});

test("collectibles are found, looked up and sent, and a silent node makes none vanish", async () => {
  const own = info.addressSolana;
  const [shell, other] = (await wallet.fetchNFTs(own)) ?? [];
  if (!shell || !other) throw new Error("There should be two");
  expect(shell).toMatchObject({ name: shell.collectionName, standard: "SPL", quantity: "1", mediaType: "image" });
  expect(shell.name).toMatch(/^Sea Shell #\d+$/);
  expect(await wallet.fetchNFTByMint(shell.contractAddress)).toEqual({ nft: shell, error: null });
  expect(await wallet.fetchNFTByMint(USDT)).toEqual({ nft: null, error: "not_owner" });
  // sendNFT is to take the sent one out of the store, so both must be in it first.
  app.store.dispatch(fetchNFTsSuccess(info.address, [shell, other]));

  expect((await wallet.estimateNFTTransfer(shell.contractAddress, friend)).feeDisplay).toBe("0.00149344");
  expect(await wallet.isNFTOwner(shell.contractAddress)).toBe(true);
  const sent = await wallet.sendNFT(shell, friend, { ...agreed, from: own });
  expect(sent?.transactionHash).toBeTruthy();
  expect(app.store.getState().nft.nftIds[info.address]).toEqual([other.id]);
  // The store changes at once, the owner on the chain only when the transfer is through, hence the
  // wait.
  await vi.waitFor(async () => expect(await wallet.isNFTOwnerByWallet(friend, shell.contractAddress)).toBe(true));
  expect(await wallet.fetchNFTByMint(shell.contractAddress)).toEqual({ nft: null, error: "not_owner" });
  expect(await wallet.sendNFT(shell, friend, agreed)).toMatchObject({
    transactionHash: "",
    error: { message: "notNFTOwner" },
  });

  await world.weather({ path: "rpc/-2", how: "down" });
  expect(await wallet.fetchNFTs(own)).toBeUndefined();
  // undefined means unknown, which isNFTOwner below turns into false; fetchNFTs likewise gives
  // undefined and not an empty list, so the store keeps what it has.
  expect(await wallet.isNFTOwnerByWallet(own, other.contractAddress)).toBeUndefined();
  expect(await wallet.isNFTOwner(other.contractAddress)).toBe(false);
  expect(await wallet.sendNFT(other, friend, agreed)).toBeNull();
  expect(await wallet.fetchNFTByMint(other.contractAddress)).toEqual({ nft: null, error: "not_found" });
  expect(app.store.getState().nft.nftIds[info.address]).toEqual([other.id]);
});

test("a swap's transactions follow one another, and a failure is put into words", async () => {
  const held = async () => {
    return (await wallet.getBalanceSPL(`-2_${WSOL}`)).balance;
  };
  const wrapping = await wallet.createWrapTransaction("1.5");
  const more = await wallet.createWrapTransaction("0.5");
  expect(await wallet.createWrapTransaction("0.1234567891")).toBeUndefined();
  expect(await wallet.createUnwrapTransaction()).toBeUndefined();
  // A node that is behind does not say that nothing was sent.
  await world.weather(answering({ code: -32005, message: "Node is behind by 42 slots" }));
  expect(await wallet.sendSolanaTransactions({ setupTx: wrapping, swapTx: more })).toHaveLength(2);
  await world.weather();
  await vi.waitFor(async () => expect(await held()).toBe("2"));
  const whenNeeded = (lamports: bigint) => checkAndCreateWrapSOLInstructions(info.addressSolana, true, lamports);
  // 2 SOL are wrapped: exactly that much needs no instructions, one lamport more needs two.
  expect([await whenNeeded(2_000_000_000n), (await whenNeeded(2_000_000_001n))?.length]).toEqual([null, 2]);
  expect(await wallet.sendSolanaTransactions({ swapTx: await wallet.createUnwrapTransaction() })).toHaveLength(1);
  // Unwrapping gave back the 2 SOL and the deposit, so only three fees are gone: 10 - 3 x 0.000005
  // = 9.999985.
  expect((await balances())[0]).toBe("9.999985");

  // 20 SOL are more than the wallet has, so the transfer fails with code 1, which ends the message
  // as 0x1.
  const tooMuch = await wallet.createWrapTransaction("20");
  const words = "Error encountered. We haven't send the transaction yet. Error code 0x1";
  await expect(wallet.sendSolanaTransactions({ swapTx: tooMuch })).rejects.toThrow(words);
  // A failed setup ends the sequence before the swap is sent, and its error keeps its own words
  // behind the prefix.
  await expect(wallet.sendSolanaTransactions({ setupTx: tooMuch, swapTx: more })).rejects.toThrow("Set up error: ");
  expect(await wallet.sendSolanaTransactions({ setupTx: more })).toBeUndefined();
});
