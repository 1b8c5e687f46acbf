import type { PublicClient } from "viem";
import { largest } from "~/core/amounts";
import { answersWithin, firstAnswer, withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { MORE_OPINIONS_TIMEOUT, SECOND_OPINION_TIMEOUT } from "./nodeTimeout";
import type { EvmProvider } from "./provider";
import { askOthers, type Opinion, withoutStuck } from "./secondOpinions";

// The price to offer for each unit of gas, in wei. A single endpoint must not drive it up, nor keep payments waiting with too low a
// one. But honest endpoints differ, too: each has a least price of its own, and on some chains one is ten times the other.

const isNear = (price: bigint, other: bigint) => price <= 2n * other && other <= 2n * price;

const ask = (client: PublicClient) => client.getGasPrice();

/** What the own endpoint says: its price, and that of its newest block. On chains without a fee market a block has none. */
interface Offer {
  price: bigint;
  blockPrice: bigint;
}

const offers = new ShortCache<Offer>();

/** Cached for two seconds. */
export const readOffer = (provider: EvmProvider): Promise<Offer> =>
  offers.get(provider.url, async () => {
    const client = await provider.client();
    const [price, { baseFeePerGas }] = await Promise.all([ask(client), client.getBlock()]);
    const blockPrice = baseFeePerGas ?? 0n;
    // With less than the block's own price a payment would wait, and all later ones behind it.
    return { price: isNear(price, blockPrice) ? largest(price, blockPrice) : price, blockPrice };
  });

/** An eighth more, since the next block may be dearer. Where blocks have no price, nothing can rise. */
const withMargin = (price: bigint, { blockPrice }: Offer) => (blockPrice ? price + price / 8n : price);

const prices = new ShortCache<bigint>();

/** The price of a transaction that is about to be shown. `shown`: what it was when the user saw its fee before. */
export async function readGasPrice(provider: EvmProvider, shown?: bigint): Promise<bigint> {
  if (shown) return confirmGasPrice(provider, await readOffer(provider), shown);
  return prices.get(provider.url, async () => {
    const asked = askOthers(provider, ask);
    return agree(provider, await readOffer(provider), asked);
  });
}

/**
 * The price of a transaction that is about to be signed. While that of the own endpoint lies between half and double of the
 * `shown` one, it counts, and nobody else is asked: another endpoint's price may be too low for this one.
 */
export async function confirmGasPrice(provider: EvmProvider, offer: Offer, shown?: bigint): Promise<bigint> {
  const price = withMargin(offer.price, offer);
  if (shown !== undefined && isNear(price, shown)) return price;
  return agree(provider, offer, askOthers(provider, ask), shown);
}

/** The middle one. Of two in the middle the one that is nearer to the `shown` price, by its ratio, or else the higher one. */
function middleOf(prices: bigint[], shown?: bigint): bigint {
  const sorted = [...prices].sort((a, b) => (a < b ? -1 : 1));
  const [lower, upper] = [sorted[(sorted.length - 1) >> 1] as bigint, sorted[sorted.length >> 1] as bigint];
  return shown !== undefined && shown * shown < lower * upper ? lower : upper;
}

/**
 * The endpoint's own price, when it is near the first other one, or near the middle one of all. Otherwise that middle one.
 * If only two answer, the own price counts, but at most twice the other one's, and never less than the next block may ask for.
 */
async function agree(
  provider: EvmProvider,
  offer: Offer,
  asked: Promise<Opinion<bigint> | undefined>[],
  shown?: bigint,
): Promise<bigint> {
  const allInTime = answersWithin(SECOND_OPINION_TIMEOUT, asked);
  const named = withMargin(offer.price, offer);
  const second = await withTimeout(SECOND_OPINION_TIMEOUT, firstAnswer(asked), undefined);
  if (!second) return named;
  const isAgreed = isNear(offer.price, second.answer);
  if (isAgreed && shown === undefined) return named;

  // Far from what was shown, the first to answer does not decide alone: it may be another one than before.
  const others = await (isAgreed ? answersWithin(MORE_OPINIONS_TIMEOUT, asked) : allInTime);
  const opinions = await withoutStuck([{ provider, answer: offer.price }, ...others]);
  if (opinions.length === 2) {
    const limit = 2n * second.answer;
    return largest(limit && named > limit ? limit : named, withMargin(offer.blockPrice, offer));
  }
  const middle = middleOf(
    opinions.map(({ answer }) => answer),
    shown,
  );
  return isNear(offer.price, middle) ? named : withMargin(middle, offer);
}
