import type { Hex } from "viem";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { DisputedName } from "~/chains/knownNames";
import { createTestStore } from "~/store/testStore";
import { giveName, SANDY } from "../../../sandbox/names";
import type { Trouble } from "../../../sandbox/weather";
import { SAND, TICKET, USDT } from "./testWorld";
import { IAppContract } from "./token";
import { IAppWallet } from "./wallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("./testWorld")).openWorld([1, 56, 8453]));
afterAll(world.stop);
afterEach(() => {
  vi.restoreAllMocks();
  return world.weather();
});

let wallet: IAppWallet;
beforeEach(async () => {
  const info = await world.newWallet();
  await createTestStore({ state: { wallet: { info } } });
  wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
});

/** The bodies of the app's requests since the last call. The sandbox asks its own nodes by the same means. */
function watchRequests() {
  const fetching = vi.spyOn(globalThis, "fetch");
  return () =>
    fetching.mock.calls
      .splice(0)
      .filter(([address]) => String(address).includes("/rpc/"))
      .map(([, options]) => String(options?.body));
}

const amounts = (reading: Awaited<ReturnType<IAppWallet["readBalances"]>>) =>
  typeof reading === "string"
    ? reading
    : [reading.coin.balance, ...Object.values(reading.tokens).map(({ balance, currency }) => `${balance} ${currency}`)];

test("one request reads a chain, and what did not answer is missing, not zero", async () => {
  const requests = watchRequests();
  const ids = [TICKET, SAND, USDT, "1_0x0100000000000000000000000000000000000009", "1_nonsense"];
  const everything = ["10", "1000 TICKET", "1000 SAND", "1000 usdt"];
  const readings = await Promise.all([wallet.readBalances(1, ids), wallet.readBalances(1, ids)]);
  expect(readings.map(amounts)).toEqual([everything, everything]);
  expect(requests()).toHaveLength(1);

  // The refresh of the tokens follows that of the coins at once, and finds everything read.
  await wallet.readBalances(1, ids);
  expect(requests()).toHaveLength(0);

  wallet.clearBalanceCache(1);
  expect(amounts(await wallet.readBalances(1, [SAND]))).toEqual(["10", "1000 SAND"]);
  const [again, ...others] = requests();
  expect(others).toEqual([]);
  const decimals = "313ce567";
  expect(again).not.toContain(decimals);
});

test("a chain without the multicall contract is read with one request, too", async () => {
  await world.node(56, "anvil_setCode", "0xcA11bde05977b3631167028862bE2a173976CA11", "0x");
  const token = "56_0x55d398326f99059fF775485246999027B3197955";
  await wallet.readBalances(56, [token]);
  wallet.clearBalanceCache(56);
  const requests = watchRequests();
  expect(amounts(await wallet.readBalances(56, [token]))).toEqual(["10", "1000 usdt"]);
  expect(requests()).toHaveLength(1);
});

test("a failing node is replaced by one that serves the same chain", async () => {
  expect(await wallet.connectToNewRpc(1)).toBe(true);
  expect(wallet.providers[1]?.url).toContain("/rpc/1~second");
  expect(wallet.walletWithProvider[1]?.provider).toBe(wallet.providers[1]);

  await world.weather({ path: "rpc/1~second", how: "down" });
  expect(await wallet.checkSignerWorking(1)).toBe(false);
  expect(amounts(await wallet.readBalances(1, []))).toEqual(["10"]);

  // The other node of this chain answers, but for another chain.
  await world.weather({ path: "rpc/56", how: "wrong" });
  const heard = vi.fn();
  expect(await wallet.getBalanceWalletByChain(56, heard)).toBeUndefined();
  expect(heard).toHaveBeenCalledOnce();
  expect(await wallet.connectToNewRpc(56)).toBe(false);

  await world.weather();
  wallet.clearBalanceCache(56);
  expect(amounts(await wallet.readBalances(56, []))).toEqual(["10"]);
});

test("when no preferred node answers, any other one does, and one that is stuck when there is no other", async () => {
  const moved = async (chainId: number, ...troubles: Trouble[]) => {
    wallet.initProviders();
    await world.weather({ path: `rpc/${chainId}`, alone: true, how: "down" }, ...troubles);
    expect(await wallet.connectToNewRpc(chainId)).toBe(true);
    return wallet.providers[chainId]?.url.split("~")[1];
  };
  const isDown = (name: string): Trouble => ({ path: `rpc/1~${name}`, how: "down" });
  const block = { number: "0x1", timestamp: "0x1", transactions: [] };
  const isStuck: Trouble = {
    path: "rpc/1~second",
    containing: "eth_getBlockByNumber",
    how: "lies",
    answer: { result: block },
  };
  expect(await moved(1)).toBe("second");
  expect(await moved(1, isDown("second"))).toBe("public");
  expect(await moved(8453)).toBe("public");
  expect(await moved(1, isStuck)).toBe("public");
  expect(await moved(1, isStuck, isDown("public"))).toBe("second");
});

test("an unknown token tells about itself; anything else is none", async () => {
  const contract = new IAppContract(wallet);
  const chain = { chainId: 1, coin_type: "60" };
  const [, address = ""] = TICKET.split("_");
  expect(await contract.getInfoContractAddress(address, chain)).toEqual({
    id: TICKET,
    address,
    symbol: "TICKET",
    decimal: 0,
    chainId: 1,
    token_id: `c60_t${address}`,
  });
  expect(await contract.getInfoContractAddress(wallet.wallet?.address ?? "", chain)).toBeUndefined();
  expect(await contract.getSingleBalance(TICKET)).toBeUndefined();
  contract.initContract({ id: TICKET, address }, chain);
  expect((await contract.getSingleBalance(TICKET))?.balance).toBe("1000");

  await world.weather({ path: "rpc/1", alone: true, how: "down" });
  const [, sand = ""] = SAND.split("_");
  expect(await contract.getInfoContractAddress(sand, chain)).toMatchObject({ symbol: "SAND", decimal: 18 });
});

test("a token from the days when symbols had 32 bytes is one like any other", async () => {
  const address = "0x9f8F72aA9304c8B593d555F12eF6589cC3A579A2";
  // Answers "MKR" to symbol(), 18 to decimals() and 1 token to anything else.
  const code =
    "0x60003560e01c806395d89b4114602a5763313ce56714603a57670de0b6b3a764000060005260206000f35b624d4b5260e81b60005260206000f35b601260005260206000f3";
  await world.node(1, "anvil_setCode", address, code);
  const contract = new IAppContract(wallet);
  const chain = { chainId: 1, coin_type: "60" };
  const id = `1_${address}`;
  contract.initContract({ id, address }, chain);
  expect((await contract.getSingleBalance(id))?.balance).toBe("1");
  expect(await contract.getInfoContractAddress(address, chain)).toMatchObject({ symbol: "MKR", decimal: 18 });
});

test("names lead to addresses and back, over both name services", async () => {
  const found = await Promise.all([
    wallet.resolveENS("Sandy.eth", 1),
    wallet.resolveENS("sandy.eth", 56),
    wallet.resolveENS("sandy.bnb", 1),
    wallet.resolveENS("nobody.eth", 1),
    wallet.resolveENS("nobody.bnb", 56),
    wallet.resolveAddressToDomain(SANDY, 1),
    wallet.resolveAddressToDomain(SANDY, 56),
    wallet.resolveAddressToDomain(wallet.wallet?.address ?? "", 1),
  ]);
  expect(found).toEqual([SANDY, SANDY, SANDY, undefined, undefined, "sandy.eth", "sandy.bnb", undefined]);

  // For an hour nobody asks again.
  await world.weather({ path: "rpc", how: "down" });
  expect(await wallet.resolveENS("sandy.bnb", 1)).toBe(SANDY);
  const later = Date.now() + 3_600_000;
  vi.spyOn(Date, "now").mockReturnValue(later);
  expect(await wallet.resolveENS("sandy.bnb", 1)).toBeUndefined();
});

test("a name pays nobody while nodes disagree about it, and a silent one stops nobody", async () => {
  const [first, second] = ["0x4800000000000000000000000000000000000077", "0x4800000000000000000000000000000000000088"];
  const names = "0xeeeeeeee14d718c2b47d9923deab1335e144eeee";
  const give = async (owner: string) => {
    await world.node(1, "anvil_impersonateAccount", owner);
    await world.node(1, "anvil_setBalance", owner, "0xde0b6b3a7640000");
    await world.node(1, "eth_sendTransaction", { from: owner, to: names, data: giveName("coral.eth", owner as Hex) });
    await world.node(1, "evm_mine");
  };
  await give(first);
  await world.node(1, "anvil_mine", "0x1e");
  await give(second);
  expect(await wallet.resolveENS("coral.eth", 1, true)).toBe(second);
  // One node still says what was true before: its word alone leads nowhere.
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  await expect(wallet.resolveENS("coral.eth", 1, true)).rejects.toThrow(DisputedName);
  await expect(wallet.resolveENS("coral.eth", 1)).rejects.toThrow(DisputedName);
  await world.weather({ path: "rpc/1~", how: "down" });
  expect(await wallet.resolveENS("coral.eth", 1)).toBe(second);
});

test("nobody passes for somebody else by a name that only looks the same", async () => {
  const impostor = "0x4800000000000000000000000000000000000066";
  const data = giveName("sandy\u200b.eth", impostor);
  const names = "0xeeeeeeee14d718c2b47d9923deab1335e144eeee";
  await world.node(1, "anvil_impersonateAccount", impostor);
  await world.node(1, "anvil_setBalance", impostor, "0xde0b6b3a7640000");
  await world.node(1, "eth_sendTransaction", { from: impostor, to: names, data });
  await world.node(1, "evm_mine");
  expect(await wallet.resolveAddressToDomain(impostor, 1)).toBeUndefined();
});
