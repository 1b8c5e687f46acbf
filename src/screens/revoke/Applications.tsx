/*
 * Lists the sites connected to the main wallet and ends the connection of one of them or of all.
 * The screen keeps no copy of the list: it reads it from the store, so what it shows follows the
 * actions dispatched here. One site is disconnected at the press on its row, while disconnecting
 * all goes through an alert first.
 */
import { View } from "react-native";
import { useSelector } from "react-redux";
import { showVYNAlert } from "~/components/alert";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { List } from "~/components/List";
import { pressOnce } from "~/components/sheets/swallowTaps";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { plainText } from "~/core/plainText";
import { getDappLogo } from "~/core/web";
import { wcDeleteAllSessionsOfAccount, wcDeleteAllSessionsOfDApp } from "~/features/walletconnect/connections";
import { useTranslation } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { staticDispatch } from "~/store/access";
import { removeTrustedDappInject } from "~/store/browser/actions";
import { type ConnectedApp, connectedAppsSelector } from "~/store/revoke/selectors";
import { revokeAllTrustedApplications, revokeTrustedApplication } from "~/store/settingAccount/actions";
import { mainWalletSelector } from "~/store/wallet/selectors";

// Ends at once here; the sites are told when there is a connection.
function disconnect(wallet: string, host: string) {
  // The result is not used: the two store changes below follow without waiting for the sessions to
  // be closed.
  attempt(() => wcDeleteAllSessionsOfDApp(wallet, host));
  staticDispatch(removeTrustedDappInject(wallet, host));
  staticDispatch(revokeTrustedApplication(wallet, host));
}

/**
 * Takes the same three steps as disconnect, in the same order, with the wallet alone and no host.
 */
function disconnectAll(wallet: string) {
  attempt(() => wcDeleteAllSessionsOfAccount(wallet));
  staticDispatch(removeTrustedDappInject(wallet));
  staticDispatch(revokeAllTrustedApplications(wallet));
}

/** The sites that know the main wallet. */
export function RevokeApplicationScreen() {
  const { t } = useTranslation();
  const apps = useSelector(connectedAppsSelector);
  const wallet = useSelector(mainWalletSelector)?.address;
  // Past this check wallet is known to be a string, which the callbacks below rely on.
  if (!wallet || !apps.length)
    return <EmptyState picture={AppImages.onboarding.third}>{t("revokeApplicationScreen.empty")}</EmptyState>;

  // The callback given to the alert holds the one call of disconnectAll, so pressing the header
  // removes nothing by itself.
  const ask = () =>
    showVYNAlert(
      "warning",
      t("revokeApplicationScreen.revokeAllTitle"),
      t("revokeApplicationScreen.revokeAllDescription"),
      t("revokeApplicationScreen.revokeAllOk"),
      () => disconnectAll(wallet),
      t("revokeApplicationScreen.revokeAllCancel"),
    );
  return (
    <List
      data={apps}
      keyExtractor={({ host }) => host}
      renderItem={({ item }) => <App app={item} onDisconnect={() => disconnect(wallet, item.host)} />}
      ListHeaderComponent={
        <TextVYN
          role="button"
          danger
          underline
          textAlign="right"
          paddingHorizontal={MARGIN}
          paddingVertical={12}
          onPress={ask}
        >
          {t("revokeApplicationScreen.disconnectAll")}
        </TextVYN>
      }
    />
  );
}

/**
 * One row of the list. The name is cleaned by plainText, and the host takes its place when nothing
 * is left of it. The host is also printed below in either case, so a site's choice of name does
 * not hide which host it is. The host is in the button's label too, since otherwise the buttons of
 * all rows would read alike to a screen reader.
 */
function App({ app: { host, name, icons }, onDisconnect }: { app: ConnectedApp; onDisconnect: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <View style={[styles.row, { backgroundColor: colors.setting_item_color }]}>
      <VYNImage source={{ uri: getDappLogo(icons) }} defaultSource={AppImages.unknown} style={styles.logo} />
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1}>
          {plainText(name) || host}
        </TextVYN>
        <TextVYN typo="body" small sub numberOfLines={1}>
          {host}
        </TextVYN>
      </View>
      <TextVYN
        role="button"
        aria-label={`${t("revokeApplicationScreen.disconnect")} ${host}`}
        danger
        semiBold
        paddingVertical={12}
        onPress={pressOnce(onDisconnect)}
      >
        {t("revokeApplicationScreen.disconnect")}
      </TextVYN>
    </View>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    borderRadius: 16,
    marginHorizontal: MARGIN,
    marginBottom: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  logo: { width: 40, height: 40, borderRadius: 10 },
  words: { flex: 1 },
});
