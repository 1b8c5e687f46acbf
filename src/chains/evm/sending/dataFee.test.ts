import { afterAll, expect, test, vi } from "vitest";
import { createTestStore } from "~/store/testStore";
import { anything } from "../testWorld";
import { IAppWallet } from "../wallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../testWorld")).openWorld([1, 10]));
afterAll(world.stop);

test("a rollup's price for its data on Ethereum belongs to the fee", async () => {
  const info = await world.newWallet();
  await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
  const dataFee = async (chainId: number) => {
    const { fee, gasLimit, gasPrice } = await wallet.quote(chainId, { to: info.address, value: 1n });
    return fee - gasLimit * gasPrice;
  };
  // Without the contract nobody charges.
  expect([await dataFee(1), await dataFee(10)]).toEqual([0n, 0n]);

  // A stand-in that takes 1,000 for each byte of the call: a payment of some 110 bytes, with a head of 68, in words of 32.
  await world.node(10, "anvil_setCode", "0x420000000000000000000000000000000000000F", "0x366103e80260005260206000f3");
  expect([await dataFee(1), await dataFee(10)]).toEqual([0n, ((68_000n + 128_000n) * 5n) / 4n]);

  // On a slow line each reading would make people wait.
  await wallet.readBalances(10, []);
  const asked = vi.spyOn(globalThis, "fetch");
  await wallet.execute(10, { to: info.address, value: 1n }, anything(info.address));
  // The sandbox, which passes them on, runs in this process, too.
  const readings = asked.mock.calls.filter(
    ([url, init]) => String(url).includes("/rpc/") && String(init?.body).includes("0x49948e0e"),
  );
  expect(readings).toHaveLength(1);

  await world.weather({ path: "rpc/10", containing: "0x49948e0e", how: "down" });
  await expect(dataFee(10)).rejects.toThrow();
});
