import { largest } from "~/core/amounts";
import { answersWithin, firstAnswer, withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { attempt } from "~/platform/attempt";
import { otherProviders } from "./chooseEndpoint";
import type { EvmProvider } from "./provider";

/** How long a payment waits for the prices of other endpoints: for one of them, or for all when the first two disagree. */
const OTHER_OPINIONS_MS = 1500;

const prices = new ShortCache<bigint>();

/**
 * The price to offer for each unit of gas, in wei. On chains with a fee market it is an eighth above the node's price, since the
 * next block may be dearer.
 *
 * A single endpoint must not drive the price up, nor keep payments waiting with too low a one. So where the first two differ by more
 * than double, the middle price of all endpoints counts. If only two answer, the node's price counts, but at most twice the other
 * one's, and never less than the next block may ask for.
 */
export function readGasPrice(provider: EvmProvider): Promise<bigint> {
  return prices.get(provider.url, async () => {
    const client = await provider.client();
    const asked = otherProviders(provider.chainId, provider.url).map((other) =>
      attempt(async () => (await other.client()).getGasPrice()),
    );
    const allInTime = answersWithin(OTHER_OPINIONS_MS, asked);
    const [price, { baseFeePerGas: blockPrice }, second = price] = await Promise.all([
      client.getGasPrice(),
      client.getBlock(),
      withTimeout(OTHER_OPINIONS_MS, firstAnswer(asked), undefined),
    ]);
    const withMargin = (known: bigint) => (blockPrice == null ? known : known + known / 8n);
    const isDisputed = price > 2n * second || second > 2n * price;
    if (!isDisputed) return withMargin(price);

    const all = [price, ...(await allInTime)].sort((a, b) => (a < b ? -1 : 1));
    if (all.length > 2) return withMargin(all[all.length >> 1] as bigint);
    const offered = withMargin(price);
    const limited = second > 0n && offered > 2n * second ? 2n * second : offered;
    return largest(limited, withMargin(blockPrice ?? 0n));
  });
}
