import type { PublicClient } from "viem";
import { firstAnswer, withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { attempt } from "~/platform/attempt";
import { otherProviders } from "./chooseEndpoint";
import type { EvmProvider } from "./provider";

/** How long a payment waits for the price of a second endpoint. */
const SECOND_OPINION_MS = 1500;

const prices = new ShortCache<bigint>();

/**
 * The price to offer for each unit of gas, in wei. On chains with a fee market it is an eighth above the last block's,
 * since the next block may be dearer. A lying endpoint cannot drive it up: it is at most twice what a second one says.
 */
export function readGasPrice(provider: EvmProvider): Promise<bigint> {
  return prices.get(provider.url, async () => {
    const client = await provider.client();
    const [price, isMarket, second] = await Promise.all([
      client.getGasPrice(),
      hasFeeMarket(client),
      askAnother(provider),
    ]);
    const offered = isMarket ? price + price / 8n : price;
    return second && offered > 2n * second ? 2n * second : offered;
  });
}

const hasFeeMarket = async (client: PublicClient) => (await client.getBlock()).baseFeePerGas != null;

function askAnother({ chainId, url }: EvmProvider) {
  const asked = otherProviders(chainId, url).map((other) => attempt(async () => (await other.client()).getGasPrice()));
  return withTimeout(SECOND_OPINION_MS, firstAnswer(asked), undefined);
}
