import type { Hex } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { IAppWallet } from "~/chains/evm/wallet";
import { abiERC20 } from "~/core/abis";
import { createTestStore } from "~/store/testStore";
import { AddressZero } from "./constants";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(() => world.weather());

const ETHER = 10n ** 18n;
const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const WBTC = "0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599";

async function openWallet() {
  const info = await world.newWallet();
  await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(1, []);
  const provider = wallet.providers[1];
  if (!provider) throw new Error("No provider");
  return { wallet, address: info.address as Hex, client: await provider.client() };
}

const { AggregatorSwap } = await import("./aggregator");
const { spenderOf } = await import("./allowance");

test.each([
  ["a coin for a token", AddressZero, USDT, ETHER / 2n, [18, 6]],
  ["a token for a coin", USDT, AddressZero, 150_000_000n, [6, 18]],
  ["a token for a token", USDT, WBTC, 150_000_001n, [6, 8]],
] as const)("every market trades %s at the price that it has offered", async (_, paid, bought, amount, [from, to]) => {
  const { wallet, address, client } = await openWallet();
  const options = {
    ...{ userAddress: address, slippage: "0.07", amountOut: "0", feeAmount: "0", type: "swap" as const },
    ...{ fromToken: { decimals: from }, toToken: { decimals: to }, client },
  };
  const routes = await AggregatorSwap.getRoutes("ethereum", paid, bought, String(amount), options);
  expect(routes.map(({ type }) => type)).toEqual(["kyber", "1inch", "paraswap", "0x", "chainge-finance"]);

  const held = (token: string) =>
    token === AddressZero
      ? client.getBalance({ address })
      : client.readContract({ address: token as Hex, abi: abiERC20, functionName: "balanceOf", args: [address] });
  const send = async (request: Parameters<IAppWallet["execute"]>[1]) => {
    const sent = await wallet.execute(1, { gasLimit: 400_000n, gasPrice: 2_000_000_000n, ...request });
    const { status, fee = "" } = await wallet.waitFor(sent);
    expect(status).toBe("successful");
    return BigInt(Math.round(Number(fee) * 1e18));
  };
  for (const route of routes) {
    if (paid !== AddressZero)
      await send({ to: paid, call: { abi: abiERC20, functionName: "approve", args: [spenderOf(route), amount] } });
    const before = [await held(paid), await held(bought)] as const;
    const { to: router, data, value } = route.rawQuote;
    const fee = await send({ to: router, data: data as Hex, value: BigInt(value) });
    const spent = before[0] - (await held(paid)) - (paid === AddressZero ? fee : 0n);
    const gained = (await held(bought)) - before[1] + (bought === AddressZero ? fee : 0n);
    expect([route.type, spent, gained]).toEqual([route.type, amount, BigInt(route.amountReturned)]);
  }
}, 60_000);
