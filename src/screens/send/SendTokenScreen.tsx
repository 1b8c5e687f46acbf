import { ActivityIndicator } from "react-native";
import { Button } from "~/components/Button";
import { NoFlexContainer, RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { Page } from "~/components/Page";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { formatDisplayAddress } from "~/core/addresses";
import { formatNumberic, formatRounded } from "~/core/amounts";
import { isNonEVMChainId, NonEVMChainId } from "~/core/chainIds";
import { truncateString } from "~/core/texts";
import { AmountField } from "~/features/send/AmountField";
import { familyOf } from "~/features/send/families";
import type { SentAsset } from "~/features/send/families/family";
import { LookAlike } from "~/features/send/LookAlike";
import { ReceiverField } from "~/features/send/ReceiverField";
import { NewStatusTransactionPopup } from "~/features/send/SendingPopup";
import { ChainBadge } from "~/features/tokens/ChainBadge";
import { useTranslation } from "~/i18n";
import { ConfirmSendTractionRef } from "./ConfirmSend";
import { useSendToken } from "./useSendToken";

/** Sends a coin or token, on any chain. */
export default function SendTokenScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const asset = useRouteData<SentAsset>();
  const { chainId, symbol = "", chain } = asset;
  const payment = useSendToken(asset);
  const { form, price, node, sending } = payment;
  const { receiver } = form;
  const { fee, findMost } = price;
  // Solana, Tron, Cardano and Polkadot have, the same for all four. Elsewhere the title is English in every language: agreed so.
  const hasOwnTexts = isNonEVMChainId(chainId) && chainId !== NonEVMChainId.VYC;
  const setMax = findMost && (() => form.type(findMost()));
  // Anybody can give a token a name that fills the screen.
  const [ticker, coin] = [truncateString(symbol.toUpperCase(), 10), form.chain?.symbol.toUpperCase() ?? ""];
  const balance = form.isBalanceKnown ? `${formatNumberic(form.balance)} ${ticker}` : "–";
  const balanceSize = fitting(14, 580, t("sendTokenScreen.balance"), balance);
  const shownFee = fee === undefined ? "–" : `${formatRounded(fee, isNonEVMChainId(chainId) ? 6 : 14)} ${coin}`;

  // Of a balance that would be too small people are told only when they want to send.
  const fault = form.typed && price.fault !== "underMinimum" ? price.fault : undefined;
  const amountError = form.isMissingShown && form.isAmountMissing ? "amountErrorMessage" : fault;
  const { minimumTexts } = familyOf(chainId);
  const amountText =
    amountError === "errorMessageLeast" && minimumTexts
      ? t(`${minimumTexts}.minimumTransferForRent`, { minimumAmount: price.least, symbol: ticker })
      : amountError &&
        t(`sendTokenScreen.${amountError}`, { symbol: ticker, decimals: form.decimals, amount: price.least });

  return (
    <Page
      title={`${hasOwnTexts ? t("sendTokenSolanaChainScreen.send") : "Send"} ${ticker}`}
      footer={
        !node.signerReady ? (
          <Reconnect isRunning={node.loadingConnect} onPress={node.reconnect} />
        ) : (
          <Button primary block disabled={payment.isBusy} loading={payment.isBusy} onClick={payment.onConfirm}>
            {t("sendTokenScreen.send")}
          </Button>
        )
      }
    >
      <RowContainer justifyContent="center" paddingTop={8} paddingBottom={24}>
        <ChainBadge chain={chain} />
        <TextVYN semiBold numberOfLines={1} flexShrink={1}>{`\u00a0-\u00a0${chain?.name ?? ""}`}</TextVYN>
      </RowContainer>

      <ReceiverField
        chainId={chainId}
        value={receiver.text}
        onChange={receiver.setText}
        error={receiver.text ? receiver.isWrong : form.isMissingShown}
        nameFault={receiver.nameFault}
        editable={chainId === NonEVMChainId.VYC}
      />
      {receiver.isLooking && <ActivityIndicator size="small" color={colors.textSub} />}
      <Found label={t("contactScreen.addressLabel")}>{formatDisplayAddress(receiver.resolvedAddress ?? "")}</Found>
      <Found label={t("sendTokenScreen.domainLabel")}>{receiver.domain}</Found>

      <LookAlike of={receiver.lookAlike} />

      <NoFlexContainer alignItems="stretch" gap={8}>
        <TextVYN sub fontSize={balanceSize} lineHeight={22} textAlign="right">
          {`${t("sendTokenScreen.balance")}: `}
          <TextVYN semiBold fontSize={balanceSize}>
            {balance}
          </TextVYN>
        </TextVYN>
        <AmountField symbol={ticker} value={form.typed} onChange={form.type} error={amountText} onMax={setMax} />
        <TextVYN typo="caption" sub textAlign="right">
          {`${t(hasOwnTexts ? "sendTokenSolanaChainScreen.titleFee" : "sendTokenScreen.titleFee")}: ${shownFee}`}
        </TextVYN>
      </NoFlexContainer>

      <ConfirmSendTractionRef
        ref={payment.confirmation}
        sendAddress={form.order.from}
        receiveAddress={receiver.text}
        ensResolveAddres={receiver.resolvedAddress}
        domain={receiver.domain}
        amount={form.order.amount}
        fee={fee ?? ""}
        currency={{ symbol }}
        chain={{ symbol: coin }}
      />
      <NewStatusTransactionPopup {...sending.popup} />
    </Page>
  );
}

/** What the look-up has found about the receiver. */
const Found = ({ label, children }: { label: string; children?: string }) =>
  children ? (
    <TextVYN sub paddingHorizontal={12}>
      {`${label}: `}
      <TextVYN bold>{children}</TextVYN>
    </TextVYN>
  ) : undefined;

function Reconnect({ isRunning, onPress }: { isRunning: boolean; onPress: () => void }) {
  const colors = useColors();
  return (
    <Touchable disabled={isRunning} onPress={onPress}>
      <RowContainer justifyContent="center" gap={8} minHeight={56}>
        <TextVYN textAlign="center">
          <TextVYN danger>Connect to chain error,</TextVYN> <TextVYN underline>Reconnect now</TextVYN>
        </TextVYN>
        {isRunning && <ActivityIndicator size="small" color={colors.textGray} />}
      </RowContainer>
    </Touchable>
  );
}
