import { useMemo } from "react";
import { useSelector } from "react-redux";
import { exportCoinAndTokenId } from "~/core/ids";
import { logoCryptoSelector } from "~/store/config/selectors";
import { chainsSelector, smartContractSearchSupportsSelector } from "~/store/dashboard/selectors";
import type { ListedToken } from "./useTokenSearch";

/** The tokens that the main wallet shows, as rows of the search, in the order in which they were switched on. */
export function useShownTokens(): ListedToken[] {
  const records = useSelector(smartContractSearchSupportsSelector);
  const chains = useSelector(chainsSelector);
  const logos = useSelector(logoCryptoSelector);
  return useMemo(
    () =>
      Object.values(records).flatMap((record) => {
        const chain_info = chains.find(({ chainId }) => chainId === record?.chainId);
        if (!record || !chain_info) return [];
        const { id, address, coin_id, token_id } = record;
        const { coin, token_id: part } = exportCoinAndTokenId(coin_id ?? token_id ?? "");
        if (!coin) return [];
        const symbol = record.symbol.toUpperCase();
        const logo = logos[`c${coin}_t${(part || address).toLowerCase()}`] ?? record.logo;
        return [{ id, coin, logo, symbol, token_id: address, name: record.name || symbol, chain_info }];
      }),
    [records, chains, logos],
  );
}
