/*
 * Checks, for four chain families whose ids are the same on both networks, that a payment pending
 * on one network is neither settled nor listed while the app runs on the other. Each case sends on
 * "mainet", resumes the payment on "testnet" half an hour later, then returns and waits for
 * success. All cases share one test world, so clock and weather are reset after each.
 */
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { Network } from "~/chains/catalogue/types";
import type { SendResult } from "~/payments/refusal";
import { stopFollowing } from "~/payments/submitAndFollow";
import type { ShownTerms } from "~/payments/types";
import { setNetworkAction } from "~/store/config/actions";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import { createTestStore } from "~/store/testStore";
import { chainServices } from "./families";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Hoisted above the imports, so the world is open before the modules under test load.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
afterEach(() => {
  vi.useRealTimers();
  return world.weather();
});

const service = async <Name extends keyof typeof chainServices>(name: Name, network: Network) => {
  const Service = (await chainServices[name]?.()) as new (
    network: Network,
  ) => InstanceType<Awaited<ReturnType<NonNullable<(typeof chainServices)[Name]>>>>;
  return new Service(network);
};

const families = [
  { chainId: -1, name: "walletTron", field: "addressTron", send: "sendTrx" },
  { chainId: -2, name: "walletSolana", field: "addressSolana", send: "sendSol" },
  { chainId: -3, name: "walletCardano", field: "addressCardano", send: "sendAda" },
  { chainId: -4, name: "walletPolkadot", field: "addressPolkadot", send: "sendTransaction" },
] as const;

test.each(families)("$name: what waits on one network is not judged by the other", async (family) => {
  const { chainId, name, field, send } = family;
  const [info, friend] = [await world.newPhraseWallet(), await world.newPhraseWallet()];
  const { store } = await createTestStore({ state: { wallet: { info } } });
  const connect = async (network: Network) => {
    store.dispatch(setNetworkAction(network));
    // An id that is still followed would make the next resume return without asking the chain.
    stopFollowing(chainId);
    const wallet = await service(name, network);
    await wallet.connectProviderNetwork(info);
    return wallet as typeof wallet &
      Record<typeof send, (to: string, amount: string, agreed: ShownTerms) => Promise<SendResult>>;
  };
  const listed = () => reactiveTransactionSelector(store.getState(), info.address, chainId);
  const scope = { wallet: info.address, chainId };

  const main = await connect("mainet");
  await main.readBalances(chainId, []);
  // Only Polkadot's submission matches this text. An error that is no `Refusal` leaves the payment
  // open, so its id still comes back.
  await world.weather({ path: `rpc/${chainId}`, containing: "author_submit", how: "down" });
  const sent = await main[send](friend[field], "2", { from: info[field], shownFee: "2" });
  const id = sent?.transactionHash ?? "";
  expect(listed()).toMatchObject([{ id, status: "pending" }]);

  const other = await connect("testnet");
  // Thirty minutes exceed the 20 of `LONGEST_LAG_MS`, so youth alone cannot keep the payment
  // pending. Real timers still run, since only `Date` is faked.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 30 * 60_000 });
  await other.resumePayment(scope, id);
  // Read from the raw state, because the selector hides this record here.
  expect(store.getState().reactiveTransaction.transactions[info.address]?.[chainId]?.[id]?.status).toBe("pending");
  // Neither its place nor what it spends and returns counts here.
  expect(listed()).toEqual([]);

  vi.useRealTimers();
  await world.weather();
  await (await connect("mainet")).resumePayment(scope, id);
  // Resuming does not wait for the settlement, so the list is polled.
  await vi.waitFor(() => expect(listed()).toMatchObject([{ id, status: "successful" }]));
});
