import { useRoute } from "@react-navigation/native";
import { useState } from "react";
import { ActivityIndicator } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { Page } from "~/components/Page";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { AmountField } from "~/features/send/AmountField";
import { readTypedAmount } from "~/features/send/amountRules";
import { LookAlike } from "~/features/send/LookAlike";
import { ReceiverField } from "~/features/send/ReceiverField";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { nftFromIdSelector } from "~/store/nft/selectors";
import type { RootState } from "~/store/types";
import { findCountFault } from "./countRules";
import { NFTPortrait } from "./NFTPortrait";
import type { OpenedTransfer } from "./NFTSendConfirmScreen";
import { useNFTReceiver } from "./useNFTReceiver";

/** The form to send an NFT: receiver, and for an ERC-1155 token the quantity. */
export default function NFTSendScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const text = (key: TextIn<"nftSendScreen">) => t(`nftSendScreen.${key}`);
  const [id] = useState((useRoute().params as { data?: string } | undefined)?.data ?? "");
  const nft = useSelector((state: RootState) => nftFromIdSelector(state, id));
  const receiver = useNFTReceiver(nft);
  const [amount, setAmount] = useState("1");
  const { standard, quantity } = nft;
  const hasSeveral = standard === "ERC1155" && Number(quantity) > 1;
  const fault = standard === "ERC1155" ? findCountFault(amount, quantity) : undefined;
  const { address } = receiver;

  const go = async () => {
    if (!address || !nft.id || !(await receiver.isStillRight())) return;
    const data: OpenedTransfer = {
      nftId: nft.id,
      receiverAddress: address,
      enteredName: receiver.resolvedAddress && receiver.text,
      domain: receiver.domain,
      amount: BigInt(amount).toString(),
    };
    NavigationService.navigate(Screen_Name.NFTSendConfirm, { data });
  };

  return (
    <Page
      title={nft.name}
      footer={
        nft.id ? (
          <Button primary block disabled={!address || Boolean(fault) || !amount} onClick={go}>
            {text("send")}
          </Button>
        ) : undefined
      }
    >
      {nft.id !== "" && (
        <>
          <NFTPortrait nft={nft} />
          <ReceiverField
            editable
            chainId={nft.chainId}
            value={receiver.text}
            onChange={receiver.setText}
            error={receiver.isWrong}
            nameFault={receiver.nameFault}
            texts={{
              title: text("to"),
              placeholder: text("toPlaceholder"),
              invalid: text("invalidReceiverAddress"),
            }}
          />
          {receiver.isLooking && <ActivityIndicator size="small" color={colors.textSub} />}
          {receiver.resolvedAddress && (
            <TextVYN sub paddingHorizontal={12}>
              {`${t("contactScreen.addressLabel")}: ${formatDisplayAddress(receiver.resolvedAddress)}`}
            </TextVYN>
          )}
          <LookAlike of={receiver.lookAlike} />
          {hasSeveral && (
            <>
              <TextVYN sub textAlign="right" paddingTop={16} paddingBottom={8}>
                {`${text("balance")}: ${formatNumbericWithDecimals(quantity)}`}
              </TextVYN>
              <AmountField
                symbol={nft.symbol || "NFT"}
                value={amount}
                onChange={(typed) => setAmount(readTypedAmount(typed) ?? amount)}
                error={fault && text(fault)}
                onMax={() => setAmount(quantity)}
              />
            </>
          )}
        </>
      )}
    </Page>
  );
}
