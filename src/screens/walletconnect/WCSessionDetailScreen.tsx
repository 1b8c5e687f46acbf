/*
 * Shows a single connection, looked up by the id that the route brings, and lets the user end it.
 * The screen reads the shared list through useConnections and hands the matching entry to
 * Connection, which draws the site, the wallet name and the chain logos. The button ends the
 * connection first and closes the screen afterwards.
 */
import { View } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { DetailRow } from "~/components/DetailRow";
import { Page } from "~/components/Page";
import { SiteRow } from "~/components/SiteRow";
import { createStyles } from "~/components/styles";
import { useCloseScreen } from "~/components/useCloseScreen";
import { useColors } from "~/components/useColors";
import { useOnePress } from "~/components/useOnePress";
import { useRouteData } from "~/components/useRouteData";
import { plainText } from "~/core/plainText";
import { getDappLogo } from "~/core/web";
import { ChainLogo } from "~/features/tokens/ChainLogo";
import { endConnection } from "~/features/walletconnect/connections";
import { siteOf } from "~/features/walletconnect/dappMetadata";
import { useConnections } from "~/features/walletconnect/useConnections";
import type { SessionListItem } from "~/features/walletconnect/versionsInUse";
import { useTranslation } from "~/i18n";
import { mainWalletSelector } from "~/store/wallet/selectors";

/** One connected dapp, and the way to be rid of it. */
export default function WCSessionDetailScreen() {
  const { t } = useTranslation();
  const { id } = useRouteData<{ id: string }>();
  const { connections } = useConnections();
  // The value is not always a list: WCSessionScreen compares it with "failed". Without a list, or
  // with an id that the list does not hold, connection is undefined and the page shows its title
  // alone.
  const connection = Array.isArray(connections) ? connections.find((known) => known.id === id) : undefined;
  return (
    <Page title={t("wcSessionDetailScreen.walletConnect")}>{connection && <Connection connection={connection} />}</Page>
  );
}

function Connection({ connection }: { connection: SessionListItem }) {
  const { t } = useTranslation();
  const colors = useColors();
  const close = useCloseScreen();
  const wallet = useSelector(mainWalletSelector);
  const { name, icons } = connection.metadata;
  // Accounts can share a chain, while each logo is keyed by its chain id. Accounts on chains 1, 56
  // and 1 leave the set {1, 56}, so two logos with distinct keys.
  const chains = new Set(connection.accounts.map(({ chainId }) => chainId));
  const { press, isBusy } = useOnePress(async () => {
    // Awaited, so that the screen closes only after the connection has ended. If this rejects,
    // close is not reached.
    await endConnection(connection);
    close();
    return true;
  });

  return (
    <View style={styles.body}>
      <View style={[styles.card, { backgroundColor: colors.setting_item_color }]}>
        <SiteRow icon={getDappLogo(icons)} name={plainText(name)} host={siteOf(connection.metadata)} />
        <DetailRow label={t("wcSessionDetailScreen.wallet")}>
          {wallet?.name || t("browserScreen.defaultWalletName")}
        </DetailRow>
        <DetailRow label={t("wcSessionDetailScreen.networks")}>
          <View style={styles.chains}>
            {[...chains].map((chainId) => (
              <ChainLogo key={chainId} chain={{ chainId, symbol: "" }} size={24} />
            ))}
          </View>
        </DetailRow>
      </View>
      <Button outline block disabled={isBusy} loading={isBusy} onClick={press}>
        {t("wcSessionDetailScreen.disconnect")}
      </Button>
    </View>
  );
}

const styles = createStyles({
  body: { gap: 24 },
  card: { borderRadius: 16, padding: 16, gap: 16 },
  chains: { flexDirection: "row", flexWrap: "wrap", justifyContent: "flex-end", gap: 8, flexShrink: 1 },
});
