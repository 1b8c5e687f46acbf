/*
 * Runs `revokeApproval` against a test chain whose nodes and explorer can be made to fail, lag or
 * stop making blocks. The first two tests use one running app and compare the listed approvals,
 * the allowance on the chain and the number of transactions sent. The last two start the app a
 * second time while a revocation is unfinished, to see what the journal makes of it. The device's
 * inbox shows what the user was told.
 */
import { type Hex, maxUint256 } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { approval, readAllowance } from "~/chains/evm/allowance";
import { anything } from "~/chains/evm/testWorld";
import { testDevice } from "~/platform/testDevice";
import { fetchAllowancesSuccess } from "~/store/revoke/actions";
import { allowancesSelector } from "~/store/revoke/selectors";
import { startApp as runApp } from "~/wallet/testApp";
import { openWallet } from "~/wallet/testWallet";
import { revokeApproval } from "./revokeApproval";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
// Every question about a fee is answered with "no", so a call that has to ask ends as declined.
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee: async () => "no" }));

/**
 * Hoisted code runs before the static imports, so the world is there when the app's modules load.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(() => world.weather());

const USDT = "0xdac17f958d2ee523a2206206994597c13d831ec7";
const CASTLES = "0x0100000000000000000000000000000000000721";
const SPENDER = "0x4800000000000000000000000000000000000077";

async function startApp() {
  const { info, store, wallet } = await openWallet(world);
  const shown = (contract: string, id = contract) => ({
    fee: "0.01",
    id,
    contract,
    spender: SPENDER,
    chainId: 1,
    symbol: "",
    allowance: "1",
    isUnlimited: false,
    owner: info.address,
  });
  // The position becomes the id, so the same contract listed twice gives records "0" and "1" for
  // one approval. A revocation has to clear both.
  const list = (...contracts: string[]) =>
    store.dispatch(
      fetchAllowancesSuccess(
        info.address,
        contracts.map((contract, at) => shown(contract, `${at}`)),
      ),
    );
  const listed = () => allowancesSelector(store.getState()).map(({ contract }) => contract);
  // "latest" counts transactions that are in a block, the approval itself included.
  const sent = async () => Number(await world.node(1, "eth_getTransactionCount", info.address as Hex, "latest"));
  const allowance = () => readAllowance(wallet, { chainId: 1, owner: info.address, token: USDT, spender: SPENDER });
  return { wallet, shown, list, listed, sent, allowance };
}

test("an approval is taken back once, with everything that tells of it, and only by the wallet that gave it", async () => {
  const { wallet, shown, list, listed, sent, allowance } = await startApp();
  const given = { token: USDT, spender: SPENDER, amount: "all" };
  // The approval has to be in a block first, or there would be nothing to take back.
  await wallet.waitFor(
    await wallet.execute(1, approval(given, maxUint256), anything(wallet.wallet?.address ?? "", given)),
  );
  list(USDT, USDT);
  // This owner has given no approval: the call ends as done without a transaction, and the real
  // owner's two records stay.
  await revokeApproval({ ...shown(USDT), owner: SPENDER });
  // The fee shown is far below the real one, so the user is asked, and the answer is "no".
  await revokeApproval({ ...shown(USDT), fee: "0.000001" });
  await world.weather({ path: "rpc/1", how: "down" });
  await revokeApproval(shown(USDT));
  await world.weather();
  expect(listed()).toHaveLength(2);
  expect(await allowance()).toBe(maxUint256);

  // This node does not know the approval yet.
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  // Both presses have the same key and share one revocation.
  await Promise.all([revokeApproval(shown(USDT)), revokeApproval(shown(USDT))]);
  await world.weather();
  expect(await allowance()).toBe(0n);
  expect(listed()).toEqual([]);
  // The approval and a single revocation; a second payment would make it 3.
  expect(await sent()).toBe(2);
  // Nothing was left of the first; who has declined a new fee is told nothing.
  const told = testDevice().inbox?.map(({ title }) => title);
  expect(told).toEqual(["Revoked successfully", "Failed to revoke", "Revoked successfully"]);
});

test("an NFT's contract, which would take the same call for a gift, hears nothing", async () => {
  const { shown, list, listed, sent } = await startApp();
  list(CASTLES);
  // The allowance reads as 0n, which counts as done: the record goes, and no transaction is sent.
  await revokeApproval(shown(CASTLES, "0"));
  expect(listed()).toEqual([]);
  expect(await sent()).toBe(0);
});

/** A wallet with an approval, and a function that starts the app anew. */
async function approveFirst() {
  const info = await world.newWallet();
  const begin = async () => {
    // Each start imports the revocation code and the device afresh, so that they belong to the app
    // just started and not to the one before.
    const app = await runApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
    const [revocation, { testDevice: device }] = await Promise.all([
      import("./revokeApproval"),
      import("~/platform/testDevice"),
    ]);
    return { ...app, ...revocation, device };
  };
  const shown = {
    id: "1",
    owner: info.address,
    contract: USDT,
    spender: SPENDER,
    chainId: 1,
    fee: "0.01",
    symbol: "",
    allowance: "1",
    isUnlimited: false,
  };
  const first = await begin();
  await first.wallet.readBalances(1, []);
  const given = { token: USDT, spender: SPENDER };
  const allowed = await first.wallet.execute(1, approval(given, 5n), anything(info.address, { ...given, amount: "5" }));
  await first.wallet.waitFor(allowed);
  // Gives the node's hex text, hence "0x2" below. With "pending" it also counts what waits for a
  // block.
  const sent = (tag: string) => world.node(1, "eth_getTransactionCount", info.address, tag);
  return { first, begin, shown, sent };
}

test("one that is under way when the app ends is not paid again, and its end is told", async () => {
  const { first, begin, shown, sent } = await approveFirst();
  await world.pauseBlocks(1);
  // Not awaited: with blocks paused it cannot end. The approval had nonce 0, so this one takes
  // nonce 1 and the pending count becomes 2.
  first.revokeApproval(shown);
  await vi.waitFor(async () => expect(await sent("pending")).toBe("0x2"));

  const { revokeApproval: again, revocations, device } = await begin();
  // Emptied so that only what is told after the new start counts.
  device().inbox = [];
  // Pressed before `resume`, while the first revocation still waits for its block. It must join
  // that one and end with it.
  const pressed = again(shown);
  await revocations.resume();
  // Leaves time for a wrong second payment to show up before blocks go on.
  await new Promise((done) => setTimeout(done, 1000));
  await world.resumeBlocks(1);
  expect(await pressed).toBe(true);
  expect(await sent("pending")).toBe("0x2");
  expect(device().inbox?.map(({ title }) => title)).toEqual(["Revoked successfully"]);
});

test("one whose place another device has taken long ago can be made again, and nobody calls it failed", async () => {
  const { first, begin, shown, sent } = await approveFirst();
  await world.weather({ path: "explorer/1", how: "down" });
  await world.pauseBlocks(1);
  // Yesterday.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() - 25 * 60 * 60_000 });
  first.revokeApproval(shown);
  // The clock may be set right only after the sending, so that the revocation is noted as 25 hours
  // old.
  await vi.waitFor(async () => expect(await sent("pending")).toBe("0x2"));
  vi.useRealTimers();
  const { journal } = await import("~/store/journal");
  // The note's id is the transaction's hash, by which the node can drop it.
  const [note] = await journal.all("revocation");
  await world.node(1, "anvil_dropTransaction", note?.id);
  // A plain transfer takes nonce 1, so the dropped revocation can no longer get into a block.
  await first.send({ to: SPENDER, value: 1n, nonce: 1 });
  await world.resumeBlocks(1);

  const { revokeApproval: again, revocations, device } = await begin();
  device().inbox = [];
  await revocations.resume();
  await new Promise((done) => setTimeout(done, 2500));
  await world.letChainAge(1);
  // Pressed again until it succeeds, as the old revocation may still hold the place at first.
  await vi.waitFor(async () => expect(await again(shown)).toBe(true));
  // One message, for the new revocation; the lost one is not reported as failed.
  expect(device().inbox?.map(({ title }) => title)).toEqual(["Revoked successfully"]);
});
