import { useCallback, useEffect, useState } from "react";
import { useSelector } from "react-redux";
import { useScreenFocused } from "~/components/useScreenFocused";
import { afterInteractions } from "~/platform/interactions";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { getBalanceOnAllChain } from "~/store/chain/actions";
import { getBalanceAllContract, getPriceAllAssest } from "~/store/contract/actions";
import { paramQueryPriceAssetsSelector } from "~/store/dashboard/selectors";
import { fetchNFTs } from "~/store/nft/actions";

/** Keeps prices and balances fresh while the tab is shown, and when the user pulls it down: then the NFTs, too. */
export function useWalletRefresh(showsNFTs: boolean) {
  const focused = useScreenFocused();
  const { stateSetupContract } = useVYNContext();
  const prices = useSelector(paramQueryPriceAssetsSelector);
  const [refreshing, setRefreshing] = useState(false);

  const refresh = useCallback(() => {
    staticDispatch(getPriceAllAssest(prices));
    if (!stateSetupContract) return;
    staticDispatch(getBalanceOnAllChain());
    staticDispatch(getBalanceAllContract());
  }, [prices, stateSetupContract]);

  useEffect(() => {
    if (!focused) return;
    let isWanted = true;
    // Changing tabs stays smooth: the work begins when the tab has been drawn.
    afterInteractions(() => {
      if (isWanted) refresh();
    });
    return () => {
      isWanted = false;
    };
  }, [focused, refresh]);

  const onRefresh = useCallback(() => {
    setRefreshing(true);
    refresh();
    if (showsNFTs) staticDispatch(fetchNFTs());
    setTimeout(() => setRefreshing(false), 2000);
  }, [refresh, showsNFTs]);

  return { refreshing, onRefresh };
}
