import { useCallback, useMemo, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { historyKeys } from "~/chains/catalogue/nodes";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { showVYNAlert } from "~/components/alert";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { List } from "~/components/List";
import { Notice } from "~/components/Notice";
import { Page } from "~/components/Page";
import { SectionTitle } from "~/components/SectionTitle";
import { SkeletonRows } from "~/components/SkeletonRows";
import { createStyles, MARGIN } from "~/components/styles";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { useRouteData } from "~/components/useRouteData";
import { isNonEVMChainId } from "~/core/chainIds";
import { requireBackup } from "~/features/backup/requireBackup";
import { BalanceAccount } from "~/features/balance/BalanceAccount";
import { useFreshBalance } from "~/features/balance/useFreshBalance";
import { AssetTitle } from "~/features/tokens/AssetTitle";
import { assetEvent } from "~/features/tokens/assetEvent";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { evmHistoryApi } from "~/services/evmHistoryApi";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { cryptoBuySupportSelector } from "~/store/vender/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { HistoryRow } from "./HistoryRow";
import type { OpenedAsset } from "./openedAsset";
import type { Transfer } from "./transferTexts";
import { useHistory } from "./useHistory";

/** A coin or token on any chain: how much of it there is, the ways to move it, and where it came from and went. */
export default function TokenDetailScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const opened = useRouteData<OpenedAsset>();
  const [asset] = useState(opened);
  const { chainId, id, symbol } = asset;
  const { mixpanelTrackEvent } = useMixpanel();
  const own = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  const { transfers, loading, hasFailed, refresh, loadMore } = useHistory(asset);
  useHideModal();

  const refreshBalance = useFreshBalance(chainId, id);

  const press = useMemo(() => {
    const routes = assetRoutes(asset.chain);
    const open = (event: string, route: string) => () => {
      mixpanelTrackEvent(event, assetEvent(asset));
      NavigationService.navigate(route, { data: asset });
    };
    const receive = open(MIXPANEL_EVENTS.TokenDetailReceiveClicked, routes.receive);
    const buy = open(MIXPANEL_EVENTS.TokenDetailBuyClicked, Screen_Name.Vender);
    return {
      onSend: open(MIXPANEL_EVENTS.TokenDetailSendClicked, routes.send),
      onReceive: () => requireBackup() && receive(),
      onBuy: () => {
        if (cryptoBuySupportSelector(readState()).includes(asset.symbol.toUpperCase())) return buy();
        showVYNAlert(
          "warning",
          t("dashboardScreen.alertTitle"),
          t("dashboardScreen.alertDescription"),
          t("dashboardScreen.alertOkButton"),
        );
      },
      onSwap: open(MIXPANEL_EVENTS.TokenDetailSwapClicked, Screen_Name.EvmSwapAndCrosschain),
    };
  }, [asset, mixpanelTrackEvent, t]);

  const openTransfer = useCallback(
    (transfer: Transfer) => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.TokenDetailHistoryItemClicked, assetEvent(asset));
      NavigationService.navigate(assetRoutes(asset.chain).transaction, { data: transfer, currency: asset });
    },
    [asset, mixpanelTrackEvent],
  );

  const refreshAll = () => {
    refreshBalance();
    refresh();
  };

  return (
    <Page
      fills
      left={<AssetTitle asset={asset} />}
      right={
        <Touchable
          aria-label={t("headerMarket")}
          small
          onPress={() => NavigationService.navigate(Screen_Name.InfoCryptoCurrency, { data: asset })}
        >
          <AppIcon name="info-outlined" size={24} color={colors.text} />
        </Touchable>
      }
    >
      <List
        data={transfers}
        keyExtractor={({ id: hash }) => hash}
        // A new payment must not move the page while the user waits for it.
        maintainVisibleContentPosition={{ disabled: true }}
        renderItem={({ item }) => <HistoryRow transfer={item} own={own} symbol={symbol} onPress={openTransfer} />}
        ListHeaderComponent={
          <View style={styles.head}>
            <BalanceAccount type="coin" data={asset} {...press} />
            <SectionTitle>{t("tokenDetailScreen.title")}</SectionTitle>
            {hasFailed && transfers.length > 0 && (
              <Notice onRetry={refreshAll}>{t("tokenDetailScreen.notLoaded")}</Notice>
            )}
          </View>
        }
        ListEmptyComponent={
          loading ? (
            <SkeletonRows />
          ) : hasFailed ? (
            <ErrorState onRetry={refreshAll} needs={evmHistoryApi.neededKey(chainId) ?? historyKeys[chainId]}>
              {t("tokenDetailScreen.notLoaded")}
            </ErrorState>
          ) : (
            <EmptyState picture={AppImages.start}>
              {t(`tokenDetailScreen.${hasHistory(chainId) ? "textNoTransaction" : "notLoaded"}`)}
            </EmptyState>
          )
        }
        onEndReachedThreshold={0.1}
        onLoadMore={loadMore}
        loadingMore={loading && transfers.length > 0}
        onRefresh={refreshAll}
        showsVerticalScrollIndicator={false}
      />
    </Page>
  );
}

/** Of some test chains nobody tells what has arrived. */
const hasHistory = (chainId: number) => isNonEVMChainId(chainId) || evmHistoryApi.knows(chainId);

const styles = createStyles({ head: { paddingHorizontal: MARGIN, paddingTop: 8 } });
