import { useEffect, useState } from "react";
import type { ChainRecord, TokenAssetMeta } from "~/chains/catalogue/types";
import { checkIsTokenAddressByChain } from "~/core/addresses";
import { readTokenMeta } from "~/features/tokens/registerToken";
import type { TextIn } from "~/i18n/keys";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";

const { API_COINMARKETCAP_URL, API_COINMARKETCAP_KEY } = buildConfig;

/** The result for one address on one chain. */
interface Answer {
  address: string;
  chainId: number;
  token?: TokenAssetMeta;
  /** Whether a public list of coins knows it. */
  isTrusted?: boolean;
}

async function isOnList(address: string) {
  const query = { address, CMC_PRO_API_KEY: API_COINMARKETCAP_KEY };
  return (await apiClient.get(`${API_COINMARKETCAP_URL}/v2/cryptocurrency/info`, query)).ok;
}

/** Looks a typed token address up on its chain, and then in public lists. */
export function useTokenLookup(address: string, chain: ChainRecord | undefined) {
  const [answer, setAnswer] = useState<Answer>();
  const chainId = chain?.chainId ?? 0;
  const isValid = checkIsTokenAddressByChain(chainId, address);

  useEffect(() => {
    if (!chain || !address) return;
    let isWanted = true;
    const asked = { address, chainId: chain.chainId };
    const timer = setTimeout(async () => {
      const token = isValid ? await attempt(() => readTokenMeta(address, chain)) : undefined;
      if (!isWanted) return;
      setAnswer({ ...asked, token });
      if (!token) return;
      const isTrusted = await isOnList(token.address);
      if (isWanted) setAnswer({ ...asked, token, isTrusted });
    }, 300);
    return () => {
      isWanted = false;
      clearTimeout(timer);
      // The same address typed again is looked up again, and warned of once.
      setAnswer(undefined);
    };
  }, [address, chain, isValid]);

  const known = answer?.address === address && answer.chainId === chainId ? answer : undefined;
  const fault: TextIn<"addTokenScreen"> = isValid ? "errorContractAddressMessage" : "errorFormatMessage";
  return {
    token: known?.token,
    isTrusted: known?.isTrusted,
    isLooking: isValid && !known,
    fault: known && !known.token ? fault : undefined,
  };
}
