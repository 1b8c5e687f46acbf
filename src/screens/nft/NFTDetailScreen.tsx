/*
 * Shows a single NFT with its picture, texts and a table of facts, and offers to send or hide it.
 * The route brings just an id; the NFT is selected from the store by it, so the screen follows
 * changes there. Picture, facts and the send button depend on a non-empty nft.id, which leaves an
 * empty page when there is nothing to show. Long values go through a small component that shows
 * them shortened and copies them in full.
 */
import { useRoute } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { chainConfigs } from "~/chains/catalogue/labels";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { DetailRow } from "~/components/DetailRow";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useCloseScreen } from "~/components/useCloseScreen";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { NFTPicture } from "~/features/nft/NFTPicture";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { clipboard } from "~/platform/clipboard";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { acSelector } from "~/store/config/selectors";
import { hideNFT } from "~/store/nft/actions";
import { nftFromIdSelector } from "~/store/nft/selectors";
import type { RootState } from "~/store/types";
import { mainWallet } from "~/store/wallet/selectors";

/** One NFT, large, with what there is to know about it. */
export default function NFTDetailScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const close = useCloseScreen();
  // Fixed at the first render. A route without parameters gives an empty id instead of an error.
  const [id] = useState((useRoute().params as { data?: string } | undefined)?.data ?? "");
  const nft = useSelector((state: RootState) => nftFromIdSelector(state, id));
  const { m: canSend } = useSelector(acSelector);
  // Shortens the keys of this screen: text("send") looks up "nftDetailScreen.send". The type
  // limits it to keys of that group.
  const text = (key: TextIn<"nftDetailScreen">) => t(`nftDetailScreen.${key}`);
  const { contractAddress, tokenId, chainId, standard } = nft;
  // May be undefined for a chain that the catalogue does not list. The rows below then fall back
  // to the bare standard and an empty network name.
  const chain = chainConfigs[chainId];

  // Wallet and NFT are settled when the question is asked, so confirming acts on that pair even if
  // the main wallet changes in between.
  const hide = () => {
    const wallet = mainWallet(readState())?.address;
    // Without a wallet or an NFT there is nothing to hide, and no question is asked.
    if (!wallet || !nft.id) return;
    const confirm = () => {
      staticDispatch(hideNFT(wallet, nft.id));
      // Its collection may have nothing else to show.
      close(2);
    };
    // Only the confirm button has a handler, so cancelling changes nothing.
    showVYNAlert("warning", text("hideNFTTitle"), text("hideNFTDescription"), text("confirm"), confirm, text("cancel"));
  };

  // A tokenId of 19 characters is shown whole and one of 20 is shortened; the row is left out if
  // there is none. The balance row is for ERC1155 alone, because there an owner can hold several
  // of the same token. On Solana the address is labelled as a mint address.
  return (
    <Page
      title={nft.name}
      right={
        <Touchable aria-label={text("hideNFTTitle")} small onPress={hide}>
          <AppIcon name="remove_red_eye-filled" size={24} color={colors.text} />
        </Touchable>
      }
      footer={
        canSend && nft.id ? (
          <Button primary block onClick={() => NavigationService.navigate(Screen_Name.NFTSend, { data: nft.id })}>
            {text("send")}
          </Button>
        ) : undefined
      }
    >
      {nft.id !== "" && (
        <>
          <NFTPicture nft={nft} letters={88} style={styles.picture} />
          <TextVYN heading="h5" semiBold numberOfLines={2} paddingTop={20}>
            {nft.name}
          </TextVYN>
          {nft.description !== "" && (
            <TextVYN sub numberOfLines={4} paddingTop={4}>
              {nft.description}
            </TextVYN>
          )}
          <View style={[styles.facts, { borderColor: colors.seperator }]}>
            <DetailRow line label={text(chainId === NonEVMChainId.SOL ? "mintAddress" : "contractAddress")}>
              <Copied shown={formatDisplayAddress(contractAddress, 5)}>{contractAddress}</Copied>
            </DetailRow>
            {tokenId !== undefined && (
              <DetailRow line label={text("tokenId")}>
                <Copied shown={tokenId.length < 20 ? tokenId : formatDisplayAddress(tokenId, 5)}>{tokenId}</Copied>
              </DetailRow>
            )}
            {standard === "ERC1155" && (
              <DetailRow line label={t("nftSendScreen.balance")}>
                {formatNumbericWithDecimals(nft.quantity)}
              </DetailRow>
            )}
            <DetailRow line label={text("standard")}>
              {chain?.nftStandard?.[standard] ?? standard}
            </DetailRow>
            <View style={styles.last}>
              <DetailRow label={text("network")}>{chain?.title ?? ""}</DetailRow>
            </View>
          </View>
        </>
      )}
    </Page>
  );
}

/** A long value in short. A press copies the whole of it. */
function Copied({ shown, children }: { shown: string; children: string }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [isCopied, setIsCopied] = useState(false);
  // Turns the check mark back into the copy icon after a second. A second press within that time
  // leaves the state at true, so the effect does not run again and the timer is not extended.
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), 1000);
    // Stops the timer if the row goes away first, so no state is set after that.
    return () => clearTimeout(timer);
  }, [isCopied]);

  // Writes children and not shown, which may hold the shortened form.
  const copy = () => {
    clipboard.write(children);
    setIsCopied(true);
  };
  // The label carries the full value too, so a screen reader is not limited to the short text.
  return (
    <Touchable aria-label={`${t("receiveTokenScreen.copy")}: ${children}`} small onPress={copy} style={styles.copied}>
      <TextVYN>{shown}</TextVYN>
      <AppIcon
        name={isCopied ? "check_circle-filled" : "content_copy-filled"}
        size={16}
        color={isCopied ? colors.sematicGreen : colors.textSub}
      />
    </Touchable>
  );
}

/**
 * The network row is drawn without a line and gets its vertical padding of 12 from the wrapper
 * styled by last.
 */
const styles = createStyles({
  picture: { width: "78%", aspectRatio: 1, alignSelf: "center", borderRadius: 24 },
  facts: { borderWidth: 1, borderRadius: 16, paddingHorizontal: 16, marginTop: 20 },
  last: { paddingVertical: 12 },
  copied: { flexDirection: "row", alignItems: "center", gap: 8 },
});
