import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { otherProviders } from "./chooseEndpoint";
import { readGasPrice } from "./gasPrice";
import type { EvmProvider } from "./provider";

vi.mock("./chooseEndpoint", () => ({ otherProviders: vi.fn() }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** An endpoint that names this price after so many milliseconds. */
function endpoint(price: bigint, ms = 0, baseFeePerGas: bigint | null = 80n) {
  const getGasPrice = () => new Promise((done) => setTimeout(done, ms, price));
  const client = async () => ({ getGasPrice, getBlock: async () => ({ baseFeePerGas }) });
  return { chainId: 1, url: `${Math.random()}`, client } as unknown as EvmProvider;
}

const NEVER = 10 ** 9;

test.each([
  ["nobody waits for a third one while two agree", endpoint(88n), [endpoint(88n), endpoint(88n, NEVER)], 99n, 0],
  ["the middle one of three counts, though it is slow", endpoint(88n), [endpoint(30n), endpoint(88n, 900)], 99n, 900],
  [
    "one of two is not believed below the block's own price",
    endpoint(88n),
    [endpoint(1n), endpoint(88n, NEVER)],
    90n,
    1500,
  ],
  ["nor is the wallet's own endpoint", endpoint(1n), [endpoint(88n)], 90n, 0],
  ["no single block makes it dear", endpoint(88n, 0, 10n ** 9n), [endpoint(88n)], 99n, 0],
  ["one of two cannot make it dear", endpoint(10n ** 9n), [endpoint(88n)], 176n, 0],
])("of the prices that endpoints name, %s", async (_, own, others, offered, ms) => {
  vi.mocked(otherProviders).mockReturnValue(others);
  const start = Date.now();
  const reading = readGasPrice(own).then((price) => [price, Date.now() - start]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await reading).toEqual([offered, ms]);
});
