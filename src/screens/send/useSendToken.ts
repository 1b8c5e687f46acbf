import { useEffect, useMemo, useRef, useState } from "react";
import { useSelector } from "react-redux";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { showVYNAlert } from "~/components/alert";
import { toFiat } from "~/core/amounts";
import { isNonEVMChainId } from "~/core/chainIds";
import { findAmountFault, largestAmount, plainAmount, readTypedAmount } from "~/features/send/amountRules";
import { familyOf } from "~/features/send/families";
import type { PaymentQuote, SentAsset } from "~/features/send/families/family";
import { useReceiver } from "~/features/send/useReceiver";
import { useSending } from "~/features/send/useSending";
import { assetEvent } from "~/features/tokens/assetEvent";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { useTranslation } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { NavigationService } from "~/services/navigation";
import { useVYNContext } from "~/services/vynContext";
import { chainsSelector, infoCoinOrTokenSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { ConfirmHandle } from "./ConfirmSend";
import { useCheckSigner } from "./useCheckSigner";
import { useFreshBalance } from "./useFreshBalance";
import { SETTLED, useOutlook } from "./useOutlook";

/** A payment on any chain, from the first letter to its hash. */
export function useSendToken(asset: SentAsset) {
  const { chainId, symbol, id = "", address = "" } = asset;
  const isCoin = !address;
  const isEvm = !isNonEVMChainId(chainId);
  const decimals = (isCoin ? NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.decimals : asset.decimal) ?? 18;
  const family = familyOf(chainId);
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const from = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  const chain = useSelector((state: RootState) => chainsSelector(state).find((known) => known.chainId === chainId));
  const live = useSelector((state: RootState) => infoCoinOrTokenSelector(state, asset));
  const coinBalance = chain?.balance?.balance ?? "0";
  const balance = (isCoin ? coinBalance : live.balance) ?? "0";

  useFreshBalance(chainId);
  const signer = useCheckSigner({ chainId, contract: isCoin ? undefined : { id, address } });
  const { stateSetupContract } = useVYNContext();
  const receiver = useReceiver(asset, from);
  const to = receiver.address;
  const isReady = signer.signerReady && (isCoin || !isEvm || stateSetupContract);
  // On EVM chains the receiver makes hardly a difference, and the fee stays on the screen while somebody is chosen.
  const outlook = useOutlook({ asset, from, to: isEvm ? "" : (to ?? ""), balance }, isReady);
  const sending = useSending();
  const confirmation = useRef<ConfirmHandle>(null);
  const [amount, setAmount] = useState("");
  /** Send was pressed while something was missing. */
  const [isPressed, setIsPressed] = useState(false);

  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const value = plainAmount(amount);

  // Whoever changes the form while the fee is on its way has not asked for what was there before.
  const form = [from, to, value].join(" ");
  const newestForm = useRef(form);
  useEffect(() => {
    newestForm.current = form;
    return () => {
      newestForm.current = "";
    };
  }, [form]);

  const [isPricing, setIsPricing] = useState(false);
  /** Known for one form alone. */
  const [exact, setExact] = useState({ form: "", fee: "" });
  const fee = exact.form === form ? exact.fee : outlook?.fee;
  const purse = { ...outlook, isCoin, decimals, balance, coinBalance, fee };
  const findFault = (now = purse) => {
    const found = findAmountFault(amount, now);
    return found === "underMinimum" && !family.texts ? "errorMessageAmount" : found;
  };
  const fault = findFault();
  // Only EVM chains carry out a payment of nothing.
  const isMissing = !amount || (!isEvm && value === "0");

  const order = useMemo(() => ({ asset, from, to: to ?? "", amount: value }), [asset, from, to, value]);
  const isPriced = exact.form === form;
  const isComplete = Boolean(to) && !isMissing && !fault;
  useEffect(() => {
    if (!isComplete || isPriced) return;
    const timer = setTimeout(async () => {
      const quote = await attempt(() => family.quote(order));
      if (quote && newestForm.current === form) setExact({ form, fee: quote.fee });
    }, SETTLED);
    return () => clearTimeout(timer);
  }, [isComplete, isPriced, family, order, form]);

  const type = (typed: string) => {
    const text = readTypedAmount(typed);
    if (text === undefined) return;
    setAmount(text);
    setIsPressed(false);
  };

  /** A chain's own reason is a text of its family's; one that all chains share comes with its group. */
  const nameText = (message: string) => (message.includes(".") ? message : `${family.texts}.${message}`);

  const warn = () => {
    const words = ["warning", "underMinimum", "close"].map((key) =>
      t(`${family.texts}.${key}`, { amount: outlook?.keep ?? "", symbol: symbol.toUpperCase() }),
    );
    showVYNAlert("warning", ...(words as [string, string, string]));
  };

  const confirm = async () => {
    if (sending.isSending || isPricing) return;
    if (isMissing || !to || (fault && fault !== "underMinimum")) return setIsPressed(true);
    if (fault) return warn();
    setIsPricing(true);
    try {
      const [quote, isStillRight] = await Promise.all([family.quote(order), receiver.isStillRight()]);
      if (!isStillRight || newestForm.current !== form) return;
      setExact({ form, fee: quote.fee });
      const later = findFault({ ...purse, fee: quote.fee });
      if (later === "underMinimum") warn();
      if (!later) confirmation.current?.showModal({ fee: quote.fee, onSendEffect: () => pay(quote) });
    } catch {
      if (newestForm.current === form) sending.fail();
    } finally {
      setIsPricing(false);
    }
  };

  // What the sheet shows is what is paid: everything here is of the moment at which Send was pressed.
  const pay = async (quote: PaymentQuote) => {
    const named = (account: string) => (isEvm ? account.toLowerCase() : account);
    const event = {
      ...assetEvent(asset),
      from: named(from),
      to: named(receiver.text),
      amount: value,
      amountUsd: toFiat(value, asset.price?.price),
      gasFee: quote.fee,
    };
    mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetInitiated, event);
    const hash = await sending.send({
      chainId,
      shownFee: quote.fee,
      pay: async (shownFee) => (from ? quote.pay(shownFee) : null),
      tellFailure: () => LocalNotifications.transactionNotification(false, chainId, value, address, symbol),
    });
    if (!hash) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetCompleted, { ...event, transactionHash: hash });
    if (isOpen.current) NavigationService.finishOn(assetRoutes(asset.chain).detail, { data: asset });
  };

  return {
    ...{ signer, receiver, sending, confirmation, confirm, isBusy: isPricing || sending.isSending },
    ...{ from, chain, balance, fee, amount, value, type, isPressed, isMissing },
    /** What the amount field says. The least that must stay is told when somebody wants to send. */
    fault: amount && fault !== "underMinimum" ? fault : undefined,
    refusal: sending.error && { message: nameText(sending.error.message), params: sending.error.context },
    faultContext: { symbol: symbol.toUpperCase(), decimals, amount: outlook?.least ?? "" },
    canTakeMost: !isCoin || fee !== undefined,
    takeMost: () => type(largestAmount(purse, family.mostDecimals)),
  };
}
