import { afterAll, expect, test, vi } from "vitest";
import { IAppWallet } from "~/chains/evm/wallet";
import { mount } from "~/platform/testing/mount";
import { createTestStore } from "~/store/testStore";
import { held } from "~/wallet/controller";
import { useBlockNumber, useSigner } from "./chainHooks";
import { useFee, useGasPrice } from "./dormant/gasHooks";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld());
afterAll(world.stop);

/** A screen that uses a hook and draws nothing. */
function open<Value>(useValue: () => Value) {
  const screen = { value: undefined as Value | undefined, close: () => {} };
  function Screen() {
    screen.value = useValue();
    return null;
  }
  screen.close = mount(<Screen />);
  return screen;
}

const limits = [21_000n, 50_000n];

test("a screen follows the price of gas, block by block, and the wallet that signs", async () => {
  const info = await world.newWallet();
  await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;

  const screen = open(() => ({
    block: useBlockNumber(1),
    price: useGasPrice(1),
    fee: useFee(1, limits),
    signer: useSigner(1)?.address,
    elsewhere: [useGasPrice(999), useFee(999, limits), useSigner(999)],
  }));
  const opened = await vi.waitFor(() => {
    if (!screen.value?.price) throw new Error("No price yet");
    expect(screen.value.fee).toBe(71_000n * BigInt(screen.value.price));
    return screen.value;
  });
  expect(opened.signer).toBeUndefined();
  expect(opened.elsewhere).toEqual(["", 0n, undefined]);

  await wallet.connectProviderNetwork(info);
  await vi.waitFor(() => expect(screen.value?.signer).toBe(info.address));
  wallet.forgetKeys();
  await vi.waitFor(() => expect(screen.value?.signer).toBeUndefined());

  await vi.waitFor(() => expect(screen.value?.block).toBeGreaterThan(opened.block ?? 0));
  await vi.waitFor(() => expect(screen.value?.price).not.toBe(opened.price));

  screen.close();
  // The sandbox makes its blocks with the same function.
  await Promise.all([1, 56].map(world.pauseBlocks));
  await new Promise((done) => setTimeout(done, 100));
  const asking = vi.spyOn(globalThis, "fetch");
  await new Promise((done) => setTimeout(done, 4500));
  expect(asking).not.toHaveBeenCalled();
});
