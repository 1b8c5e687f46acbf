import { useTokenData } from "~/data/tokens/load";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { CoinPicture } from "./CoinPicture";
import { getTokenLogo, packedLogo } from "./tokenLogo";

/** The logo of an entry of a token list. */
export function TokenPicture({ token, size }: { token: TokenListToken; size: number }) {
  const { symbol, address, chainId, logoURI, tokenOrCoinId } = token;
  // Where logos lie is known only once the lists are there.
  useTokenData();
  const source = getTokenLogo(symbol, address, chainId, logoURI, tokenOrCoinId?.toLowerCase());
  return <CoinPicture source={source} packed={packedLogo(token)} ticker={symbol} size={size} />;
}
