import { useEffect, useState } from "react";
import type { TokenListToken } from "./tokenList";

type Place = Pick<TokenListToken, "chainId" | "address">;

// No two tokens of a list differ by letter case alone.
const keyOf = ({ chainId, address }: Place) => `${chainId}_${address.toLowerCase()}`;

const fetchAll = async () => {
  const [{ defaultTokenListByChainId }, { getTokenLogoURL }] = await Promise.all([
    import("./pickerLists"),
    import("./logoAddresses"),
  ]);
  const listed = new Set(Object.values(defaultTokenListByChainId).flatMap((tokens = []) => tokens.map(keyOf)));
  const isListed = (token: Place) => listed.has(keyOf(token));
  return { defaultTokenListByChainId, getTokenLogoURL, isListed };
};

export type TokenData = Awaited<ReturnType<typeof fetchAll>>;

let loaded: TokenData | undefined;

/**
 * The one way to the token lists and to the addresses of their logos, so that the first picker brings them and not the
 * app's start. A screen that needs them with its first picture waits for this before it opens.
 */
export async function loadTokenData(): Promise<TokenData> {
  loaded ??= await fetchAll();
  return loaded;
}

/** For code that cannot wait: nothing until they have been asked for. */
export const tokenData = () => loaded;

export function useTokenData() {
  const [, redraw] = useState(loaded);
  useEffect(() => {
    // Without them a picker still offers the chain's coin and the user's own tokens.
    if (!loaded) loadTokenData().then(redraw, () => {});
  }, []);
  return loaded;
}
