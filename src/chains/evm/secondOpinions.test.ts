import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, expect, test, vi } from "vitest";
import { startApp } from "./testApp";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => {
  const world = await (await import("./testWorld")).openWorld([1]);
  const nodeOf = (name: string) => `${process.env.EXPO_PUBLIC_SANDBOX_URL}/rpc/1~${name}`;
  process.env.EXPO_PUBLIC_ETHEREUM_PUBLIC_RPC = [nodeOf("third"), nodeOf("hanging")].join();
  return world;
});
afterAll(world.stop);

test("no payment waits for an endpoint that hangs, as long as another one answers", async () => {
  const info = await world.newWallet();
  const { wallet, pay } = await startApp(info, () => import("~/store/reactiveTransaction/workflow"));
  const friend = privateKeyToAddress(generatePrivateKey());
  // What the form has asked before: by then all endpoints are known.
  await wallet.quote(1, { to: friend, value: 1n });
  await world.weather({ path: "rpc/1~hanging", how: "slow" });
  const start = performance.now();
  await pay(friend, "1");
  expect(performance.now() - start).toBeLessThan(1300);
});
