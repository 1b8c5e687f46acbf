import { useState } from "react";
import { View } from "react-native";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { Button } from "~/components/Button";
import { DetailRow } from "~/components/DetailRow";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { FeeNotice } from "~/features/fees/FeeNotice";
import { ReceiverFacts } from "~/features/send/ReceiverFacts";
import { NewStatusTransactionPopup } from "~/features/send/SendingPopup";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { readState } from "~/store/access";
import { nftFromIdSelector } from "~/store/nft/selectors";
import { mainWallet } from "~/store/wallet/selectors";
import { NFTPortrait } from "./NFTPortrait";
import type { NFTOrder } from "./nftQuote";
import { useNFTSending } from "./useNFTSending";

/** What the confirmation is opened with. */
export interface OpenedTransfer {
  nftId: string;
  receiverAddress: string;
  /** The receiver's name, if it was that which was entered. */
  enteredName?: string;
  /** The name that an entered address goes by. */
  domain?: string;
  /** A whole number. */
  amount: string;
}

/** The transfer as it was when it was put on screen. What is sent leaves the store before this screen is gone. */
function freeze({ nftId, receiverAddress, amount }: OpenedTransfer): NFTOrder {
  const nft = nftFromIdSelector(readState(), nftId);
  const from = getWalletAddress(nft.chainId, mainWallet(readState())) ?? "";
  return { nft, from, to: receiverAddress, amount };
}

/** Shows the transfer of an NFT with its price, and has it confirmed. */
export default function NFTSendConfirmScreen() {
  const { t } = useTranslation();
  const { seperator } = useColors();
  const [opened] = useState(useRouteData<OpenedTransfer>());
  const [order] = useState(() => freeze(opened));
  const { press, isBusy, fee, proof, popup } = useNFTSending(order);
  const { nft, to, amount } = order;
  const { enteredName, domain } = opened;
  const nativeSymbol = NATIVE_CURRENCY_BY_CHAIN_ID[nft.chainId]?.symbol.toUpperCase() ?? "";
  const text = (key: TextIn<"nftSendScreen">) => t(`nftSendScreen.${key}`);

  return (
    <Page
      title={nft.name}
      footer={
        <Button primary block disabled={isBusy} loading={isBusy} onClick={press}>
          {text("send")}
        </Button>
      }
    >
      <NFTPortrait nft={nft} />
      <View style={[styles.facts, { borderColor: seperator }]}>
        <View style={[styles.receiver, { borderColor: seperator }]}>
          <ReceiverFacts receiveAddress={enteredName ?? to} ensResolveAddres={enteredName && to} domain={domain} />
        </View>
        {amount !== "1" && (
          <DetailRow line label={text("amount")}>
            {formatNumbericWithDecimals(amount)}
          </DetailRow>
        )}
        <View style={styles.fee}>
          <DetailRow label={text("estimatedFee")}>
            {fee === undefined ? "–" : `${formatNumbericWithDecimals(fee, 6)} ${nativeSymbol}`}
          </DetailRow>
        </View>
      </View>
      <FeeNotice chainId={nft.chainId} fee={fee} />
      <NewStatusTransactionPopup {...popup} />
      {proof.sheet}
    </Page>
  );
}

const styles = createStyles({
  facts: { borderWidth: 1, borderRadius: 16, paddingHorizontal: 16, marginBottom: 12 },
  receiver: { paddingVertical: 12, borderBottomWidth: 1 },
  fee: { paddingVertical: 12 },
});
