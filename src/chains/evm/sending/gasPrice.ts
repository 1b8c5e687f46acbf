import type { PublicClient } from "viem";
import { largest } from "~/core/amounts";
import { answersWithin, firstAnswer, sleeper } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import type { EvmProvider } from "../nodes/provider";
import { askOthers, type Opinion, withoutStuck } from "../nodes/secondOpinions";
import { MORE_OPINIONS_TIMEOUT, SECOND_OPINION_TIMEOUT } from "../nodes/timeouts";

// The price to offer for each unit of gas, in wei. A single node must not drive it up, nor keep payments waiting with too low a
// one. But honest nodes differ, too: each has a least price of its own, and on some chains one is ten times the other.

const isNear = (price: bigint, other: bigint) => price <= 2n * other && other <= 2n * price;

const ask = (client: PublicClient) => client.getGasPrice();

/** What the own node says: its price, and that of its newest block. On chains without a fee market a block has none. */
interface Offer {
  price: bigint;
  blockPrice: bigint;
}

const offers = new ShortCache<Offer>();

/** Cached for two seconds. */
export const readOffer = (provider: EvmProvider): Promise<Offer> =>
  offers.get(provider.url, async () => {
    const [price, { baseFeePerGas }] = await provider.ask((client) => Promise.all([ask(client), client.getBlock()]));
    const blockPrice = baseFeePerGas ?? 0n;
    // With less than the block's own price a payment would wait, and all later ones behind it.
    return { price: isNear(price, blockPrice) ? largest(price, blockPrice) : price, blockPrice };
  });

const prices = new ShortCache<bigint>();

/**
 * The price of a transaction that is about to be shown or signed. `shown`: what it was when the user saw its fee. While that of the
 * own node lies between half and double of it, nobody else is asked: another node's price may be too low for this one. That
 * of a protected one always counts, since no other node will get the transaction.
 */
export const readGasPrice = (provider: EvmProvider, shown?: bigint, offer?: Offer): Promise<bigint> =>
  shown ? findPrice(provider, shown, offer) : prices.get(provider.url, () => findPrice(provider));

async function findPrice(provider: EvmProvider, shown?: bigint, offer?: Offer): Promise<bigint> {
  const { isProtected } = provider;
  // The own one first: a browser opens only a few connections at a time.
  const offering = offer ?? readOffer(provider);
  // With nothing to compare it to, another opinion is needed in any case.
  const asking = shown || isProtected ? undefined : askOthers(provider, ask);
  const { price, blockPrice } = await offering;
  // An eighth more, since the next block may be dearer. Where blocks have no price, nothing can rise.
  const raise = (named: bigint) => (blockPrice ? named + named / 8n : named);
  const own = raise(price);
  if (isProtected || (shown && isNear(own, shown))) return own;

  const asked = asking ?? askOthers(provider, ask);
  const isAgreed = (other?: Opinion<bigint>) => (other && isNear(price, other.answer)) || undefined;
  const agreeing = firstAnswer(asked.map(async (other) => isAgreed(await other)));
  // Far from what was shown, the first that agrees does not decide alone.
  const enough = shown ? agreeing.then(() => sleeper(MORE_OPINIONS_TIMEOUT)) : agreeing;
  const others = await answersWithin(SECOND_OPINION_TIMEOUT, asked, enough);
  if (!others.length || (!shown && others.some(isAgreed))) return own;

  // What was shown is one more opinion. The middle one counts, and of two in the middle the lower one.
  const opinions = (await withoutStuck([{ provider, answer: price }, ...others])).map(({ answer }) => raise(answer));
  const sorted = [...opinions, ...(shown ? [shown] : [])].sort((a, b) => (a < b ? -1 : 1));
  const middle = sorted[(sorted.length - 1) >> 1] as bigint;
  // One of two is not believed below what the next block may ask for.
  const agreed = sorted.length > 2 ? middle : largest(middle, raise(blockPrice));
  return isNear(own, agreed) ? own : agreed;
}

/**
 * The price, or `most` where the account can pay only that, and it is little less: who sends all that they have has counted on the price
 * of a moment ago, without room for the next block. Below the block's own price it would wait, and all later ones behind it.
 */
export const withinMeans = (price: bigint, most = price, blockPrice = 0n) =>
  most < price && most >= blockPrice && 4n * most >= 3n * price ? most : price;
