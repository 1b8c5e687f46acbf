import { VYN_TOKEN_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { ChainId } from "~/core/chainIds";
import { constructTokenId } from "~/core/ids";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { createAppSelector } from "~/store/createAppSelector";
import { allContractsEnableSelector } from "~/store/dashboard/selectors";

const vynTokens = Object.values(VYN_TOKEN_BY_CHAIN_ID).map(({ address }) => address.toLowerCase());

/** The logo is found later, by the id: what the store holds for a token can be older. */
const toListToken = ({ address, symbol, name, decimal, chainId, coin_id, token_id }: SmartContractRecord) => ({
  address,
  symbol,
  name: name || symbol,
  // Indexers and contracts hand it over as text or as a big integer.
  decimals: Number(decimal),
  chainId,
  tokenOrCoinId: coin_id || token_id,
  ...(vynTokens.includes(address.toLowerCase()) && {
    logoURI: VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCMAINNET]?.logoURI,
  }),
});

/** The tokens that the main wallet shows, by value, as entries of a token list. Without their decimals none can be swapped. */
export const userTokensSelector = createAppSelector([allContractsEnableSelector], (assets) =>
  assets.flatMap((asset) =>
    "address" in asset && asset.address && asset.decimal !== undefined ? toListToken(asset) : [],
  ),
);

const idsOf = (tokens: TokenListToken[]) =>
  tokens
    .map(({ chainId, address }) => constructTokenId(chainId, address))
    .sort()
    .join();

/** New prices put the tokens in another order: an open picker does not jump for that. */
export const sameTokens = (a: TokenListToken[], b: TokenListToken[]) => a === b || idsOf(a) === idsOf(b);
