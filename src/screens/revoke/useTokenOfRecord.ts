/*
 * Finds the symbol and decimals for an approval, first among the user's tokens, then in the
 * chain's default list, and last from useToken.
 */
import { useSelector } from "react-redux";
import { useTokenData } from "~/data/tokens/load";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { symbolText } from "~/features/dapps/amountText";
import { useToken } from "~/features/dapps/useToken";
import { sameTokens, userTokensSelector } from "~/features/tokens/userTokens";
import type { AllowanceRecord } from "~/store/revoke/state";

type Place = Pick<AllowanceRecord, "chainId" | "contract">;

/** The token of an approval: as the wallet knows it on that very chain, or else as its contract calls itself. */
export function useTokenOfRecord({ chainId, contract }: Place): TokenListToken {
  const lists = useTokenData()?.defaultTokenListByChainId;
  const own = useSelector(userTokensSelector, sameTokens);
  // Lower-cases one side only, so contract must already be in lower case to match.
  const isMeant = (token: TokenListToken) => token.chainId === chainId && token.address.toLowerCase() === contract;
  const listed = own.find(isMeant) ?? lists?.[chainId]?.find(isMeant);
  // Called before the early return, although a listed token makes it needless, because hooks must
  // run in the same order on each render.
  const said = useToken(chainId, contract);
  if (listed) return listed;
  const symbol = (said && symbolText(said.symbol)) || "Unknown";
  return { symbol, name: symbol, address: contract, chainId, decimals: said?.decimals ?? 18 };
}
