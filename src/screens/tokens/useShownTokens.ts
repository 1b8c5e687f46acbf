import { useFocusEffect } from "@react-navigation/native";
import { useCallback, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { exportCoinAndTokenId } from "~/core/ids";
import { readState } from "~/store/access";
import { logoCryptoSelector } from "~/store/config/selectors";
import {
  chainsSelector,
  smartContractSearchSupportsSelector,
  smartContractSupportsSelector,
} from "~/store/dashboard/selectors";
import type { ListedToken } from "./useTokenSearch";

const shownNow = () => Object.keys(smartContractSearchSupportsSelector(readState()));

/**
 * The tokens that the main wallet shows, as rows of the search, in the order in which they were switched on. They are
 * listed anew when the screen comes to the front, and by `arrange`. In between one that is switched off keeps its row:
 * another one in its place would be under the finger that wants it back.
 */
export function useShownTokens() {
  const [ids, setIds] = useState(shownNow);
  const arrange = useCallback(() => setIds(shownNow()), []);
  useFocusEffect(arrange);

  const records = useSelector(smartContractSupportsSelector);
  const chains = useSelector(chainsSelector);
  const logos = useSelector(logoCryptoSelector);
  const shown = useMemo(
    () =>
      ids.flatMap((id): ListedToken[] => {
        const record = records[id];
        const chain_info = chains.find(({ chainId }) => chainId === record?.chainId);
        if (!record || !chain_info) return [];
        const { address, coin_id, token_id } = record;
        const { coin, token_id: part } = exportCoinAndTokenId(coin_id ?? token_id ?? "");
        if (!coin) return [];
        const symbol = record.symbol.toUpperCase();
        const logo = logos[`c${coin}_t${(part || address).toLowerCase()}`] ?? record.logo;
        return [{ id, coin, logo, symbol, token_id: address, name: record.name || symbol, chain_info }];
      }),
    [ids, records, chains, logos],
  );
  return { shown, arrange };
}
