import { useMemo, useRef } from "react";
import { View } from "react-native";
import { askPermission } from "~/components/askPermission";
import { SSafeAreaView } from "~/components/containers";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { useHideModal } from "~/components/useHideModal";
import { requireBackup } from "~/features/backup/requireBackup";
import { BalanceAccount } from "~/features/balance/BalanceAccount";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { NOT_BUILT_YET } from "~/store/config/notBuiltYet";
import { ChooseMainWalletModalRef } from "../wallets/ChooseMainWalletModalRef";
import { chooseAvatar } from "./chooseAvatar";
import { HeaderWallet } from "./HeaderWallet";
import { TokenDashboard } from "./TokenDashboard";
import { useWalletRefresh } from "./useWalletRefresh";

async function openScanner() {
  if (await askPermission("camera")) NavigationService.navigate(Screen_Name.QRScan);
}

/** The Wallet tab: what the main wallet holds, and the ways to move it. */
export default function NewDashBoardScreen() {
  const { mixpanelTrackEvent } = useMixpanel();
  const switcher = useRef<SheetHandle>(null);
  const refresh = useWalletRefresh();
  useHideModal();

  const press = useMemo(() => {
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
      bell: NOT_BUILT_YET.includes("Notification")
        ? undefined
        : open(MIXPANEL_EVENTS.DashboardNotificationClicked, Screen_Name.Notification),
      name: () => switcher.current?.showModal(),
    };
  }, [mixpanelTrackEvent]);

  const card = useMemo(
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

  return (
    <SSafeAreaView edges={["top"]} marginBottom={0}>
      <HeaderWallet
        onChangeAvatar={chooseAvatar}
        onLeftAction={press.name}
        onNotificaiton={press.bell}
        onAddAction={press.add}
        onScanQRCode={openScanner}
      />
      <View style={styles.body}>
        <TokenDashboard header={card} {...refresh} />
      </View>
      <ChooseMainWalletModalRef ref={switcher} />
    </SSafeAreaView>
  );
}

const styles = createStyles({
  body: { flex: 1 },
  card: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 8 },
});
