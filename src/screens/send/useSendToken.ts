import { useRoute } from "@react-navigation/native";
import { useRef, useState } from "react";
import { showVYNAlert } from "~/components/alert";
import { isNonEVMChainId } from "~/core/chainIds";
import type { AmountFault } from "~/features/send/amountRules";
import { familyOf } from "~/features/send/families";
import type { PaymentQuote, SentAsset } from "~/features/send/families/family";
import { useSending } from "~/features/send/useSending";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { NavigationService } from "~/services/navigation";
import { useVYNContext } from "~/services/vynContext";
import type { ConfirmHandle } from "./ConfirmSend";
import { paymentEvent } from "./paymentEvent";
import { useCheckSigner } from "./useCheckSigner";
import { usePaymentForm } from "./usePaymentForm";
import { usePaymentPrice } from "./usePaymentPrice";

/** Joins the form, its fee, the confirmation and the sending of a payment, on any chain. */
export function useSendToken(asset: SentAsset) {
  const { chainId, symbol, id = "", address = "" } = asset;
  const isEvm = !isNonEVMChainId(chainId);
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { stateSetupContract } = useVYNContext();
  const form = usePaymentForm(asset);
  // Its `signerReady` says whether the chain answers.
  const node = useCheckSigner({ chainId, contract: form.isCoin ? undefined : { id, address } });
  // The fee of an EVM token can be read only once the token service knows the wallet's tokens.
  const isTokenReady = form.isCoin || !isEvm || stateSetupContract;
  const price = usePaymentPrice(form, node.signerReady && isTokenReady);
  const sending = useSending();
  const confirmation = useRef<ConfirmHandle>(null);
  const [isAsking, setIsAsking] = useState(false);
  const { key } = useRoute();

  const warnOf = (fault: AmountFault) => {
    // Too little would stay in the account. The form itself shows any other fault of the amount, and on chains without such texts
    // this one, too.
    const shouldPopupMessageOnConfirm = fault === "underMinimum";
    const { minimumTexts: texts } = familyOf(chainId);
    if (!shouldPopupMessageOnConfirm || !texts) return;
    const values = { amount: price.keep, symbol: symbol.toUpperCase() };
    showVYNAlert("warning", t(`${texts}.warning`), t(`${texts}.underMinimum`, values), t(`${texts}.close`));
  };

  /** For the form's Send button: opens the confirmation. */
  const onConfirm = async () => {
    if (sending.isSending || isAsking) return;
    if (form.isAmountMissing || !form.order.to) return form.showMissing();
    if (price.fault) return warnOf(price.fault);
    setIsAsking(true);
    try {
      const answer = await price.askQuote();
      if (!answer) return;
      if (answer.fault) return warnOf(answer.fault);
      const { quote } = answer;
      confirmation.current?.showModal({ fee: quote.fee, onSendEffect: () => onSend(quote) });
    } catch {
      sending.showFailure();
    } finally {
      setIsAsking(false);
    }
  };

  /**
   * For the sheet's Confirm button. Pays exactly what it has shown: `form` and `quote` are those of the moment when Send was pressed,
   * however the screen is drawn meanwhile.
   */
  const onSend = async (quote: PaymentQuote) => {
    const { from, amount } = form.order;
    const event = paymentEvent(asset, { from, to: form.receiver.text, amount, fee: quote.fee });
    mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetInitiated, event);
    const hash = await sending.send({
      chainId,
      shownFee: quote.fee,
      pay: quote.pay,
      tellFailure: () => LocalNotifications.transactionNotification(false, chainId, amount, address, symbol),
    });
    if (!hash) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetCompleted, { ...event, transactionHash: hash });
    NavigationService.finishOn(key, assetRoutes(asset.chain).detail, { data: asset });
  };

  return { form, price, node, sending, confirmation, onConfirm, isBusy: isAsking || sending.isSending };
}
