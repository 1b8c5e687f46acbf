import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { SendResult } from "~/payments/refusal";
import { restorePayments } from "~/payments/submitAndFollow";
import type { ShownTerms } from "~/payments/types";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import type { Trouble } from "../../sandbox/weather";
import { IAppWalletCardano } from "./cardano/wallet";
import type { ChainService } from "./chainService";
import { IAppWalletPolkadot } from "./polkadot/wallet";
import { IAppWalletSolana } from "./solana/wallet";
import { watchTransfers } from "./testTransfers";
import { IAppWalletTron } from "./tron/wallet";

// What nodes say of a payment that they have taken: nothing, or the opposite.

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
afterEach(() => {
  vi.useRealTimers();
  return world.weather();
});

type Service = Pick<ChainService, "connectProviderNetwork" | "resumePayment" | "readBalances">;

interface Family {
  name: string;
  chainId: number;
  address: keyof WalletInfo;
  open(): Service & { send(to: string, amount: string, agreed: ShownTerms): Promise<SendResult> };
  broadcasting: Pick<Trouble, "path" | "containing">;
  /** The node has taken the payment all the same. */
  refusal: Trouble["answer"];
  /** For a chain whose nodes are asked for a transaction by its id. */
  past?: {
    /** Nodes that keep no old ones. */
    forgetting: Trouble;
    /** Where an account's own history is read. */
    history(account: string): Pick<Trouble, "path" | "containing">;
    /** How long a payment lives, with a good deal to spare. */
    minutes: number;
    /** A node that calls a transaction failed, where failed ones get into a block. */
    failing?(id: string): Trouble;
  };
}

const families: Family[] = [
  {
    name: "Tron",
    chainId: -1,
    address: "addressTron",
    open() {
      const wallet = new IAppWalletTron("mainet");
      return Object.assign(wallet, { send: wallet.sendTrx });
    },
    broadcasting: { path: "rpc/-1/wallet/broadcasttransaction" },
    refusal: { status: 200, body: { code: "SIGERROR", message: "" } },
    past: {
      forgetting: { path: "rpc/-1/wallet/gettransactionbyid", how: "lies", answer: { status: 200, body: {} } },
      history: () => ({ path: "rpc/-1/v1/accounts" }),
      minutes: 6,
      failing: (txID) => ({
        path: "rpc/-1/wallet/gettransactionbyid",
        how: "lies",
        answer: { status: 200, body: { txID, ret: [{ contractRet: "REVERT" }] } },
      }),
    },
  },
  {
    name: "Solana",
    chainId: -2,
    address: "addressSolana",
    open() {
      const wallet = new IAppWalletSolana("mainet");
      return Object.assign(wallet, { send: wallet.sendSol });
    },
    broadcasting: { path: "rpc/-2", containing: "sendTransaction" },
    refusal: { error: { code: -32002, message: "Transaction simulation failed", data: { err: "AccountNotFound" } } },
    past: {
      forgetting: {
        path: "rpc/-2",
        containing: "getSignatureStatuses",
        how: "lies",
        answer: { result: { value: [null] } },
      },
      history: () => ({ path: "rpc/-2", containing: "getSignaturesForAddress" }),
      minutes: 6,
      failing: () => ({
        path: "rpc/-2",
        containing: "getSignatureStatuses",
        how: "lies",
        answer: { result: { value: [{ err: "AccountInUse", confirmationStatus: "finalized" }] } },
      }),
    },
  },
  {
    name: "Cardano",
    chainId: -3,
    address: "addressCardano",
    open() {
      const wallet = new IAppWalletCardano("mainet");
      return Object.assign(wallet, { send: wallet.sendAda });
    },
    broadcasting: { path: "rpc/-3/tx/submit" },
    refusal: { status: 400, body: { message: "transaction submit error FeeTooSmallUTxO" } },
    past: {
      forgetting: { path: "rpc/-3/txs/", how: "lies", answer: { status: 404, body: { status_code: 404 } } },
      history: (account) => ({ path: `rpc/-3/addresses/${account}/transactions` }),
      minutes: 7 * 60,
    },
  },
  {
    name: "Polkadot",
    chainId: -4,
    address: "addressPolkadot",
    open() {
      const wallet = new IAppWalletPolkadot("mainet");
      return Object.assign(wallet, {
        send: wallet.sendTransaction,
      });
    },
    broadcasting: { path: "rpc/-4", containing: "author_submitExtrinsic" },
    refusal: { error: { code: 1010, message: "Invalid Transaction", data: "Transaction has a bad signature" } },
  },
];

async function begin({ open, chainId, address }: Family) {
  const info = await world.newPhraseWallet();
  const friend = String((await world.newPhraseWallet())[address]);
  const now = { app: await createTestStore({ state: { wallet: { info } } }), info, wallet: open() };
  await now.wallet.connectProviderNetwork(info);
  await now.wallet.readBalances(chainId, []);
  return {
    now,
    ...watchTransfers(chainId, () => now),
    pay: (amount: string) => now.wallet.send(friend, amount, { from: String(info[address]), shownFee: "2" }),
    /** The app ends before its state is written, and begins anew. */
    async restart() {
      now.app = await createTestStore({ state: { wallet: { info } } });
      await restorePayments();
      now.wallet = open();
      await now.wallet.connectProviderNetwork(info);
    },
    /** In base units. */
    async received(): Promise<string> {
      const [coin = "0"] = [await world.node(chainId, "holds", friend)].flat();
      return String(coin.quantity ?? coin);
    },
  };
}

const named = families.map((family) => [family.name, family] as const);

test.each(named)(
  "%s: what a node takes and calls refused arrives once, however often it is tried",
  async (_, family) => {
    const { pay, received, transfers, settled, restart } = await begin(family);
    const refused: Trouble = { ...family.broadcasting, how: "lies", answer: family.refusal };
    await world.weather(refused);
    expect(await pay("2.5")).toBeNull();
    expect(transfers()).toEqual({});
    await restart();
    await world.weather();
    // It may stand in a block by now, or still wait for one.
    const again = await pay("2.5");
    if (!again?.transactionHash) expect(again?.error?.message).toBe("sendTokenScreen.earlierHasArrived");
    const [transfer, ...others] = Object.values(transfers());
    expect([transfer?.value, others]).toEqual(["2.5", []]);
    // From now on it is a payment like any other: the next one is made.
    for (const one of [{ transactionHash: transfer?.id ?? "" }, await pay("2.5")])
      expect((await settled(one))?.status).toBe("successful");
    expect(Number((await received()).replace(/0+$/, ""))).toBe(5);
  },
);

const withPast = families.flatMap(({ name, past, ...family }) =>
  past ? [[name, { name, past, ...family }] as const] : [],
);

test.each(withPast)(
  "%s: nodes that forget make no payment fail, and neither does a silent history",
  async (_, family) => {
    const { address, past } = family;
    const { now, pay, received, restart, statusIn } = await begin(family);
    const { transactionHash = "" } = (await pay("2.5")) ?? {};
    await vi.waitFor(async () => expect(await received()).not.toBe("0"));
    await restart();
    await world.weather(past.forgetting, { ...past.history(String(now.info[address])), how: "down" });
    expect(await statusIn(past.minutes, transactionHash)).toBe("pending");
    await world.weather(past.forgetting);
    expect(await statusIn(past.minutes, transactionHash)).toBe("successful");
  },
);

test.each(withPast)(
  "%s: while the chain is silent about a lost payment, it still arrives once, and others go out",
  async (_, family) => {
    const { pay, received, settled } = await begin(family);
    await world.weather({ ...family.broadcasting, how: "lies", answer: family.refusal });
    expect(await pay("2.5")).toBeNull();
    await world.weather({ ...family.past.forgetting, how: "down" });
    const sent = [await pay("2.5"), await pay("1")];
    await world.weather();
    for (const one of sent) expect((await settled(one))?.status).toBe("successful");
    expect(Number((await received()).replace(/0+$/, ""))).toBe(35);
  },
);

test.each(withPast)(
  "%s: a lost payment is not paid again once it has arrived, though nodes forget or are silent",
  async (_, family) => {
    for (const how of ["lies", "down"] as const) {
      const { pay, received } = await begin(family);
      await world.weather({ ...family.broadcasting, how: "lies", answer: family.refusal });
      expect(await pay("2.5")).toBeNull();
      await vi.waitFor(async () => expect(await received()).not.toBe("0"));
      await world.weather({ ...family.past.forgetting, how });
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + family.past.minutes * 60_000 });
      expect((await pay("2.5"))?.error?.message).toBe("sendTokenScreen.earlierHasArrived");
      vi.useRealTimers();
    }
  },
);

test.each(withPast)(
  "%s: a lost payment is not paid again while the chain is silent about it, but others go out",
  async (_, family) => {
    for (const how of ["lies", "down"] as const) {
      const { now, pay, received } = await begin(family);
      await world.weather({ ...family.broadcasting, how: "lies", answer: family.refusal });
      expect(await pay("2.5")).toBeNull();
      await vi.waitFor(async () => expect(await received()).not.toBe("0"));
      const history = family.past.history(String(now.info[family.address]));
      await world.weather({ ...family.past.forgetting, how }, { ...history, how: "down" });
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + family.past.minutes * 60_000 });
      expect((await pay("2.5"))?.error?.message).toBe("sendTokenScreen.earlierMayArrive");
      expect((await pay("1"))?.transactionHash).toBeTruthy();
      vi.useRealTimers();
      await world.weather();
    }
  },
);

test.each(withPast.filter(([, { past }]) => past.failing))(
  "%s: a payment that only its node calls failed has arrived",
  async (_, family) => {
    const { now, pay, restart, statusIn } = await begin(family);
    const { transactionHash = "" } = (await pay("2.5")) ?? {};
    await restart();
    const failing = family.past.failing?.(transactionHash) as Trouble;
    await world.weather(failing, { ...family.past.history(String(now.info[family.address])), how: "down" });
    expect(await statusIn(1, transactionHash)).toBe("pending");
    await world.weather(failing);
    await vi.waitFor(async () => expect(await statusIn(1, transactionHash)).toBe("successful"));
  },
);
