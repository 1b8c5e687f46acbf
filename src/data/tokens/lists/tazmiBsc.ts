/*
 * Turns build settings into a token list for chain 56, one row or none per setting.
 */
import { buildConfig } from "~/platform/config";
import type { TokenList, TokenListToken } from "../tokenList";

/** "SYMBOL|Name|0x…|https://…", as the build settings name a partner's token. */
function partnerToken(setting: string): TokenListToken[] {
  const [symbol, name, address, logoURI] = setting.split("|");
  // An empty or absent symbol, name or address gives an empty array, which flatMap drops. A
  // missing fourth part leaves logoURI undefined.
  return symbol && name && address ? [{ name, symbol, address, chainId: 56, decimals: 18, logoURI }] : [];
}

export const TAZMI_BSC_TOKEN_LIST: TokenList = {
  name: "Tazmi Wallet",
  timestamp: "",
  version: { major: 1, minor: 0, patch: 0 },
  keywords: ["tazmi"],
  tokens: buildConfig.PARTNER_TOKENS_BSC.flatMap(partnerToken),
};
