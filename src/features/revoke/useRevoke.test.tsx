/*
 * Gives a spender an unlimited approval on a test chain, then follows the hook from its first fee
 * to the finished revocation. The steps share one wallet and one chain, so their order counts: the
 * check has to be false before the revocation and true after it.
 */
import { maxUint256 } from "viem";
import { afterAll, expect, test, vi } from "vitest";
import { approval } from "~/chains/evm/allowance";
import { anything } from "~/chains/evm/testWorld";
import { mount } from "~/platform/testing/mount";
import { openWallet } from "~/wallet/testWallet";
import { useRevoke } from "./useRevoke";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);

const USDT = "0xdac17f958d2ee523a2206206994597c13d831ec7";
const SPENDER = "0x4800000000000000000000000000000000000077";

test("an approval is revoked for the fee that was estimated, and then counts as revoked", async () => {
  const { info, wallet } = await openWallet(world);
  const given = { token: USDT, spender: SPENDER, amount: "all" };
  await wallet.waitFor(await wallet.execute(1, approval(given, maxUint256), anything(info.address, given)));

  let hook = {} as ReturnType<typeof useRevoke>;
  // A set keeps the order of insertion, so its first entry is the fee of the first render, before
  // any estimate.
  const fees = new Set<string>();
  function Screen() {
    hook = useRevoke(1, SPENDER, USDT);
    fees.add(hook.estimatedFee);
    return null;
  }
  const close = mount(<Screen />);
  await vi.waitFor(() => expect(hook.estimatedFee).toMatch(/^[1-9]\d+$/));
  expect([...fees][0]).toBe("0");
  expect(await hook.checkHasRevoked(1, USDT, SPENDER)).toBe(false);
  expect(await hook.revoke(1, USDT, SPENDER)).toMatch(/^0x/);
  expect(await hook.checkHasRevoked(1, USDT, SPENDER)).toBe(true);
  // An empty spender ends the call before anything is sent.
  expect(await hook.revoke(1, USDT, "")).toBe("");
  close();
});
