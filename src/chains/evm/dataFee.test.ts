import { afterAll, expect, test, vi } from "vitest";
import { IAppWallet } from "./wallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("./testWorld")).openWorld([1, 10]));
afterAll(world.stop);

test("a rollup's price for its data on Ethereum belongs to the fee", async () => {
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  expect(await wallet.getDataFee(1, "coin")).toBe(0n);
  // Without the contract nobody charges.
  expect(await wallet.getDataFee(10, "coin")).toBe(0n);

  // A stand-in that takes one for each byte of the call, which has a head of 68 bytes and comes in words of 32.
  await world.node(10, "anvil_setCode", "0x420000000000000000000000000000000000000F", "0x3660005260206000f3");
  expect(await wallet.getDataFee(10, "coin")).toBe(((68n + 64n) * 5n) / 4n);
  expect(await wallet.getDataFee(10, "token")).toBe(((68n + 128n) * 5n) / 4n);

  await world.weather({ path: "rpc/10", how: "down" });
  await expect(wallet.getDataFee(10, "coin")).rejects.toThrow();
}, 30_000);
