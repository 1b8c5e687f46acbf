/*
 * Shows the user's own address on one chain as a QR code and as text, with buttons to copy and
 * share it. The route's asset picks the chain and supplies the names, while the address itself
 * comes from the main wallet in the store. Both buttons report an analytics event and use the same
 * toast. The note at the bottom names the coin and the protocol, because the address is meant for
 * that chain.
 */
import { ActivityIndicator, Image, View } from "react-native";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { QRCode } from "~/components/QRCode";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { truncateString } from "~/core/texts";
import { assetEvent } from "~/features/tokens/assetEvent";
import { ChainBadge } from "~/features/tokens/ChainBadge";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { share } from "~/platform/share";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";
import { mainWalletSelector } from "~/store/wallet/selectors";

interface ReceivedAsset {
  /** Absent for an asset of the market whose chain this wallet does not know: that has an EVM address. */
  chainId: number;
  symbol: string;
  /**
   * Not the address on the screen, which is found through chainId and the main wallet.
   */
  address?: string;
  /**
   * Optional: without it the name beside the badge stays blank and the note leaves out the
   * protocol. With ETH and ERC20 the note reads "ETH (ERC20)".
   */
  chain?: Pick<ChainRecord, "chainId" | "protocol" | "name">;
}

/** One's own address on the chain of a coin or token, for others to pay to. */
export default function ReceiveTokenScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const asset = useRouteData<ReceivedAsset>();
  // The default keeps toUpperCase below from failing when the route brings no symbol.
  const { chainId, symbol = "", chain } = asset;
  // Empty as long as the wallet has no address for this chain; a spinner then takes the place of
  // the QR code. The selector subscribes to the store, so the code appears by itself once the
  // address is there.
  const address = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  // For display only. The event below carries the symbol as it came.
  const ticker = symbol.toUpperCase();
  // Built once for both buttons, so that copying and sharing are reported with the same
  // properties.
  const event = { ...assetEvent(asset), assetSymbol: symbol };

  // Above the buttons, which stay in reach.
  const sayCopied = () => showToast({ type: "success", text2: t("receiveTokenScreen.copied"), bottomOffset: 112 });
  const copy = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.ReceiveAssetCopyClicked, event);
    sayCopied();
    clipboard.write(address);
  };
  // The flag has to be set before share.text is called, as that is what brings up the sheet.
  const shareAddress = async () => {
    // The system's sheet covers the app, which is no reason to lock it.
    setIgnoreBackgroundState(true);
    mixpanelTrackEvent(MIXPANEL_EVENTS.ReceiveAssetShareClicked, event);
    // Sharing can also end with the address on the clipboard, which is reported as "copied". Only
    // then is the toast right; any other outcome stays silent here.
    if ((await share.text(address, "Address receive")) === "copied") sayCopied();
  };

  return (
    <Page
      title={`${t("receiveTokenScreen.title")} ${truncateString(ticker, 10)}`}
      footer={
        <RowContainer gap={16}>
          <Button primary icon="content_copy-outlined" style={styles.button} onClick={copy}>
            {t("receiveTokenScreen.copy")}
          </Button>
          <Button primary icon="share-outlined" style={styles.button} onClick={shareAddress}>
            {t("receiveTokenScreen.share")}
          </Button>
        </RowContainer>
      }
    >
      <RowContainer justifyContent="center" paddingVertical={8}>
        <ChainBadge chain={chain} />
        <TextVYN semiBold numberOfLines={1} flexShrink={1}>{`\u00a0-\u00a0${chain?.name ?? ""}`}</TextVYN>
      </RowContainer>

      <View style={[styles.card, { backgroundColor: colors.setting_item_color }]}>
        <RowContainer gap={8}>
          <Image source={AppImages.logo_transparent} style={styles.logo} />
          <TextVYN typo="title" accented>
            Tazmi Wallet
          </TextVYN>
        </RowContainer>
        {address ? (
          <QRCode value={address} label={address} />
        ) : (
          // The address is being derived right now.
          <View style={styles.noCode}>
            <ActivityIndicator color={colors.textSub} />
          </View>
        )}
        <TextVYN semiBold textAlign="center" maxWidth={264}>
          {address}
        </TextVYN>
      </View>

      <TextVYN sub textAlign="center" paddingHorizontal={8} paddingTop={16}>
        {`${t("receiveTokenScreen.memoFirst")} `}
        <TextVYN bold>{`${ticker} ${chain?.protocol ? `(${chain.protocol})` : ""}`}</TextVYN>
        {` ${t("receiveTokenScreen.memoSecond")}`}
      </TextVYN>
    </Page>
  );
}

/**
 * noCode has a fixed size, so the card keeps its shape around the spinner while there is no
 * address.
 */
const styles = createStyles({
  card: { borderRadius: 16, alignItems: "center", gap: 16, paddingVertical: 20, paddingHorizontal: 20, marginTop: 8 },
  logo: { width: 32, height: 32 },
  noCode: { width: 232, height: 232, justifyContent: "center" },
  button: { flex: 1 },
});
