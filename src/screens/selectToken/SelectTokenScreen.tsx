import { useRoute } from "@react-navigation/native";
import { useCallback, useMemo } from "react";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { List } from "~/components/List";
import { SkeletonRows } from "~/components/SkeletonRows";
import { assetEvent } from "~/features/tokens/assetEvent";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { MarketLogo } from "~/features/tokens/MarketLogo";
import { PickerRow } from "~/features/tokens/PickerRow";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import type { EnabledAssetRow } from "~/store/dashboard/enabledAssets";
import { allContractsEnableSelector } from "~/store/dashboard/selectors";
import { enableChain } from "~/store/settingAccount/actions";
import { mainWallet } from "~/store/wallet/selectors";
import { HeldAssets, isHeld } from "./HeldAssets";
import { PickerPage } from "./PickerPage";
import { type FoundAsset, useMarketSearch } from "./useMarketSearch";

/** What to receive: something of one's own or, once the user types, anything that the market knows. */
export default function SelectTokenScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const onlyHeld = (useRoute().params as { action?: string } | undefined)?.action === "send";
  const assets = useSelector(allContractsEnableSelector);
  const own = useMemo(() => (onlyHeld ? assets.filter(isHeld) : assets), [assets, onlyHeld]);
  const market = useMarketSearch();

  const choose = useCallback(
    (data: EnabledAssetRow) => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.ReceiveAssetAssetClicked, assetEvent(data));
      NavigationService.navigate(assetRoutes(data.chain).receive, { data });
    },
    [mixpanelTrackEvent],
  );
  const chooseFound = (asset: FoundAsset) => {
    const { chain_info: chain, token_id, symbol } = asset;
    const event = { chainId: chain?.chainId, asset: token_id, assetSymbol: symbol.toUpperCase() };
    mixpanelTrackEvent(MIXPANEL_EVENTS.ReceiveAssetAssetClicked, event);
    const wallet = mainWallet(readState())?.address;
    // On a hidden one, nobody would see what has come.
    if (wallet && chain) staticDispatch(enableChain(wallet, chain.rpcUrl));
    NavigationService.navigate(Screen_Name.Receive, { data: { ...asset, chain, chainId: chain?.chainId } });
  };

  return (
    <PickerPage
      title={t("selectedReceiveToken.labelHeader")}
      label={t("selectedReceiveToken.labelSelectedToken")}
      onSearch={market.look}
    >
      {market.query ? (
        <List
          data={market.found}
          keyExtractor={({ coin, token_id }) => `${coin}_${token_id}`}
          renderItem={({ item }) => <FoundRow asset={item} onPress={() => chooseFound(item)} />}
          keyboardShouldPersistTaps="handled"
          onEndReachedThreshold={0.1}
          onLoadMore={market.lookFurther}
          loadingMore={market.isWaiting && market.found.length > 0}
          ListEmptyComponent={
            market.isWaiting ? (
              <SkeletonRows />
            ) : market.page ? (
              <EmptyState>{t("searchTokenScreen.notFound")}</EmptyState>
            ) : (
              <ErrorState onRetry={() => market.look(market.query)} needs="API_URL" />
            )
          }
        />
      ) : (
        <HeldAssets assets={own} empty={<EmptyState>{t("searchTokenScreen.notFound")}</EmptyState>} onChoose={choose} />
      )}
    </PickerPage>
  );
}

const FoundRow = ({ asset, onPress }: { asset: FoundAsset; onPress: () => void }) => (
  <PickerRow
    logo={<MarketLogo asset={asset} size={36} />}
    symbol={asset.symbol}
    name={asset.name}
    chain={asset.chain_info}
    onPress={onPress}
  />
);
