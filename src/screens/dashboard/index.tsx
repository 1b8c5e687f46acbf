/*
 * Draws the Wallet tab: a header bar, then either the tokens or the NFTs of the main wallet, with
 * the wallet switcher as a sheet on top. The balance card and the tabs are built here and handed
 * to whichever list is shown, together with the pull-down state from useWalletRefresh. Most
 * presses go through one set of handlers that track an event and then navigate. The switcher is
 * opened through a ref, so opening it changes no state of this component.
 */
import { useMemo, useRef, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { FlexContainer } from "~/components/containers";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { Tabs } from "~/components/Tabs";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { requireBackup } from "~/features/backup/requireBackup";
import { BalanceAccount } from "~/features/balance/BalanceAccount";
import { askPermission } from "~/features/permissions/askPermission";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { acSelector } from "~/store/config/selectors";
import { chooseAvatar } from "./chooseAvatar";
import { HeaderWallet } from "./HeaderWallet";
import { NFTDashboard } from "./NFTDashboard";
import { TokenDashboard } from "./TokenDashboard";
import { useWalletRefresh } from "./useWalletRefresh";
import { ChooseMainWalletModalRef } from "./WalletSwitcher";

/**
 * Waits for the answer about the camera; without permission it does not navigate.
 */
async function openScanner() {
  if (await askPermission("camera")) NavigationService.navigate(Screen_Name.QRScan);
}

/** The Wallet tab: what the main wallet holds, and the ways to move it. */
export default function NewDashBoardScreen() {
  const { mixpanelTrackEvent } = useMixpanel();
  const { t } = useTranslation();
  const { mainBackground } = useColors();
  const switcher = useRef<SheetHandle>(null);
  const { m: hasNFTs } = useSelector(acSelector);
  const [tab, setTab] = useState<"tokens" | "collectibles">("tokens");
  // Both conditions count: if hasNFTs turns false while the tab still says collectibles, the
  // tokens are shown, although the tabs to switch back are gone.
  const showsNFTs = hasNFTs && tab === "collectibles";
  // The flag lets a pull fetch the NFTs only while they are on show.
  const refresh = useWalletRefresh(showsNFTs);
  useHideModal();

  // The handlers keep their identity between renders as long as mixpanelTrackEvent does, and the
  // memoized header below relies on that.
  const press = useMemo(() => {
    // Builds a handler and runs nothing yet. At the press the event is tracked first, so a Receive
    // that requireBackup turns down is still counted, but does not navigate.
    const open = (event: string, route: string, mayOpen?: () => boolean) => () => {
      mixpanelTrackEvent(event);
      if (!mayOpen || mayOpen()) NavigationService.navigate(route);
    };
    return {
      send: open(MIXPANEL_EVENTS.DashboardSendClicked, Screen_Name.SelectSendToken),
      receive: open(MIXPANEL_EVENTS.DashboardReceiveClicked, Screen_Name.SelectReceiveToken, requireBackup),
      buy: open(MIXPANEL_EVENTS.DashboardBuyClicked, Screen_Name.Vender),
      swap: open(MIXPANEL_EVENTS.DashboardSwapClicked, Screen_Name.EvmSwapAndCrosschain),
      add: open(MIXPANEL_EVENTS.ImportTokenClicked, Screen_Name.SearchToken),
      bell: open(MIXPANEL_EVENTS.DashboardNotificationClicked, Screen_Name.Notification),
      // The ref is read at the press, so it needs no place among the dependencies.
      name: () => switcher.current?.showModal(),
    };
  }, [mixpanelTrackEvent]);

  // Depends on press alone, so a change of tab hands the same element to the other list.
  const header = useMemo(
    () => (
      <View style={styles.card}>
        <BalanceAccount
          type="dashboard"
          onSend={press.send}
          onReceive={press.receive}
          onBuy={press.buy}
          onSwap={press.swap}
        />
      </View>
    ),
    [press],
  );
  // Undefined without NFTs, so the list gets no tabs. Not memoized, since it changes with the
  // active tab.
  const tabs = hasNFTs ? (
    <View style={{ backgroundColor: mainBackground }}>
      <Tabs
        tabs={(["tokens", "collectibles"] as const).map((key) => ({ key, label: t(`dashboardScreen.${key}`) }))}
        active={tab}
        onChange={setTab}
      />
    </View>
  ) : undefined;

  // Just one of the two lists is mounted at a time, so changing tabs drops the local state of the
  // one that leaves.
  return (
    <FlexContainer>
      <HeaderWallet
        onChangeAvatar={chooseAvatar}
        onLeftAction={press.name}
        onNotificaiton={press.bell}
        onAddAction={press.add}
        onScanQRCode={openScanner}
      />
      <View style={styles.body}>
        {showsNFTs ? (
          <NFTDashboard focused header={header} tabs={tabs} {...refresh} />
        ) : (
          <TokenDashboard header={header} tabs={tabs} {...refresh} />
        )}
      </View>
      <ChooseMainWalletModalRef ref={switcher} />
    </FlexContainer>
  );
}

const styles = createStyles({
  body: { flex: 1 },
  card: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 8 },
});
