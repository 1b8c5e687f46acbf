/*
 * Lists the current connections and offers two ways to start another: scanning a code or pasting a
 * link. The list comes from useConnections, whose value is either "failed", an array, or something
 * else for which the page body stays empty. Scanning goes on to another screen once the camera is
 * allowed, while pasting hands the clipboard text straight to connectByUri. Tapping a row opens
 * the detail screen with nothing but the connection's id.
 */
import { View } from "react-native";
import { Button } from "~/components/Button";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { plainText } from "~/core/plainText";
import { endOfHost, getDappLogo } from "~/core/web";
import { askPermission } from "~/features/permissions/askPermission";
import { connectByUri } from "~/features/walletconnect/connectByUri";
import { siteOf } from "~/features/walletconnect/dappMetadata";
import { useConnections } from "~/features/walletconnect/useConnections";
import type { SessionListItem } from "~/features/walletconnect/versionsInUse";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

/** The dapps outside that the wallet is connected to, and the way to another one. */
export default function WCSessionScreen() {
  const { t } = useTranslation();
  // On "failed" the error state shows, and its retry calls read again. An empty array brings up
  // the picture with its text, next to a list view without rows.
  const { connections, read } = useConnections();

  // The scanner opens only after the permission has been granted. On a refusal this handler does
  // nothing more.
  const scan = async () => {
    if (await askPermission("camera")) NavigationService.navigate(Screen_Name.QRScan);
  };
  const paste = async () => {
    // An unreadable or blank clipboard ends up as an empty string, so connectByUri gets a string
    // in any case. Surrounding blanks and line breaks are cut off first, as copied links often
    // carry them.
    const text = (await clipboard.read())?.trim() ?? "";
    // A falsy answer means that the text was not taken as a link, and the user is told so.
    // Otherwise nothing more happens here.
    if (!connectByUri(text)) showToast({ type: "error", text2: t("wcSessionScreen.noLink"), bottomOffset: 152 });
  };

  return (
    <Page
      title={t("wcSessionScreen.walletConnect")}
      footer={
        <>
          <Button primary block icon="qr_code_scanner-round" onClick={scan}>
            {t("wcSessionScreen.newConnect")}
          </Button>
          <Button transparent block onClick={paste}>
            {t("wcSessionScreen.pasteLink")}
          </Button>
        </>
      }
    >
      {connections === "failed" && <ErrorState onRetry={read} />}
      {Array.isArray(connections) && connections.length === 0 && (
        <EmptyState picture={AppImages.onboarding.third}>{t("wcSessionScreen.connectYourWallet")}</EmptyState>
      )}
      {Array.isArray(connections) && (
        <View style={styles.list}>
          {connections.map((connection) => (
            <Connection key={connection.id} {...connection} />
          ))}
        </View>
      )}
    </Page>
  );
}

/**
 * The route gets the id instead of the whole entry, because the detail screen looks the connection
 * up in its own list.
 */
function Connection({ id, metadata }: SessionListItem) {
  const colors = useColors();
  // Serves as the second line, and as the title too when the dapp's name comes out empty.
  // Shortening keeps the end of the host, where the registered domain stands; cutting the end off
  // would let a long subdomain hide it.
  const host = siteOf(metadata);
  return (
    <Touchable
      onPress={() => NavigationService.navigate(Screen_Name.WCSessionDetail, { data: { id } })}
      style={[styles.row, { backgroundColor: colors.setting_item_color }]}
    >
      <VYNImage source={{ uri: getDappLogo(metadata.icons) }} defaultSource={AppImages.unknown} style={styles.logo} />
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1}>
          {plainText(metadata.name) || host}
        </TextVYN>
        <TextVYN typo="body" small sub numberOfLines={1} ellipsizeMode="head">
          {endOfHost(host, 30)}
        </TextVYN>
      </View>
      <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />
    </Touchable>
  );
}

const styles = createStyles({
  list: { gap: 12 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, borderRadius: 16, padding: 16 },
  logo: { width: 40, height: 40, borderRadius: 10 },
  words: { flex: 1 },
});
