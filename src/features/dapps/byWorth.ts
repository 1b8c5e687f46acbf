import { BigNumber } from "bignumber.js";
import type { TokenPart } from "~/chains/evm/tokenCallData";
import { formatBigNumber } from "~/core/amounts";
import { constructNFTId, constructTokenId } from "~/core/ids";
import { readState } from "~/store/access";
import { figuresOf, findTicker, knownTokens, ZERO } from "~/store/dashboard/assetValues";
import type { NftState } from "~/store/nft/state";
import type { Offer } from "./permits";

/** Any piece of a collection that the app has seen in a wallet. */
export function pieceOf({ nfts }: NftState, chainId: number, contract = "") {
  const start = constructNFTId(chainId, contract);
  return Object.values(nfts).find(({ id }) => id.startsWith(start));
}

/**
 * The most valuable first, as far as the app knows. What it has never heard of is last: a page can make any number of those. It
 * can name any amount, too, so nothing counts for more than the wallet holds of it.
 */
export function byWorth<Item extends TokenPart | Offer>(items: readonly Item[], chainId: number): Item[] {
  const { contract, nft } = readState();
  const tokens = knownTokens(contract);
  const worthOf = ({ token = "", amount }: TokenPart) => {
    const id = constructTokenId(chainId, token);
    const known = tokens[id];
    const ticker = known && findTicker(contract.price, known.coin_id, known.token_id);
    if (!ticker) return known || pieceOf(nft, chainId, token) ? ZERO : ZERO.minus(1);
    const held = figuresOf(contract.balanceContract[id]?.balance, ticker).cash;
    if (amount === "all") return held;
    return BigNumber.min(held, figuresOf(formatBigNumber(amount, Number(known.decimal)), ticker).cash);
  };
  const partsOf = (item: TokenPart | Offer) => ("given" in item ? item.given : [item]);
  return items
    .map((item) => ({ item, worth: BigNumber.max(...partsOf(item).map(worthOf)) }))
    .sort((one, other) => other.worth.comparedTo(one.worth) ?? 0)
    .map(({ item }) => item);
}
