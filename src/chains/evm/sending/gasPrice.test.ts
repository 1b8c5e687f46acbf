import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { otherProviders } from "../nodes/chooseNode";
import type { EvmProvider } from "../nodes/provider";
import { readGasPrice } from "./gasPrice";

vi.mock("../nodes/chooseNode", () => ({ otherProviders: vi.fn(), MOST_OPINIONS: 3 }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A node that names this price after so many milliseconds. */
function node(price: bigint, ms = 0, baseFeePerGas: bigint | null = 80n) {
  const getGasPrice = () => new Promise((done) => setTimeout(done, ms, price));
  const client = { getGasPrice, getBlock: async () => ({ baseFeePerGas }) };
  const ask = (question: (asked: typeof client) => unknown) => question(client);
  const isStuck = async () => false;
  return {
    chainId: 1,
    url: `${Math.random()}`,
    client: async () => client,
    ask,
    isStuck,
  } as unknown as EvmProvider;
}

const NEVER = 10 ** 9;

test.each([
  ["nobody waits for a third one while two agree", node(88n), [node(88n), node(88n, NEVER)], 99n, 0],
  ["the middle one of three counts, though it is slow", node(88n), [node(30n), node(88n, 900)], 99n, 900],
  ["one of two is not believed below the block's own price", node(88n), [node(1n), node(88n, NEVER)], 99n, 1500],
  ["nor is the wallet's own node", node(1n), [node(88n)], 90n, 0],
  ["no single block makes it dear", node(88n, 0, 10n ** 9n), [node(88n)], 99n, 0],
  ["one of two cannot make it dear", node(10n ** 9n), [node(88n)], 99n, 0],
  ["nothing is added where blocks have no price", node(88n, 0, 0n), [node(88n)], 88n, 0],
])("of the prices that nodes name, %s", async (_, own, others, offered, ms) => {
  vi.mocked(otherProviders).mockReturnValue(others);
  const start = Date.now();
  const reading = readGasPrice(own).then((price) => [price, Date.now() - start]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await reading).toEqual([offered, ms]);
});

test.each<[string, bigint, bigint[], bigint, number, isProtected?: boolean]>([
  ["the own one counts, and nobody else is asked, up to double the shown one", 170n, [88n, 88n, 88n], 191n, 0],
  ["the same down to half of it, but not below its own block's price", 50n, [88n, 88n, 88n], 90n, 0],
  ["beyond that the middle one counts", 880n, [88n, 80n, 88n], 99n, 3],
  ["of two middle ones, the one that was shown", 880n, [88n, 880n, 88n], 99n, 3],
  ["what has risen everywhere has risen", 880n, [900n, 880n, 860n], 990n, 3],
  ["that of a protected one always counts, since no other one will get it", 880n, [88n, 80n, 88n], 990n, 0, true],
])("of the prices at signing, when 99 was shown: %s", async (_, own, named, offered, asked, isProtected) => {
  const others = named.map((price) => node(price));
  const asking = others.map((other) => vi.spyOn(other, "ask"));
  vi.mocked(otherProviders).mockReturnValue([...others]);
  const provider = Object.assign(node(own), { isProtected });
  const price = readGasPrice(provider, 99n);
  await vi.advanceTimersByTimeAsync(3000);
  expect([await price, asking.filter(({ mock }) => mock.calls.length).length]).toEqual([offered, asked]);
});
