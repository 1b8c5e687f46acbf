import { useEffect, useRef, useState } from "react";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { toFiat } from "~/core/amounts";
import { assetEvent } from "~/features/tokens/assetEvent";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { useVYNContext } from "~/services/vynContext";
import { chainsSelector, infoCoinOrTokenSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { VYNController } from "~/wallet/controller";
import { findAmountFault, largestAmount, plainAmount, readTypedAmount } from "./amountRules";
import type { ConfirmHandle } from "./ConfirmSend";
import { useCheckSigner } from "./useCheckSigner";
import { useReceiver } from "./useReceiver";
import { useSending } from "./useSending";
import { type Quote, quoteTransfer, useTransferFee } from "./useTransferFee";

/** A coin or token of an EVM chain, as the pickers and the detail screen hand it over. */
export interface SentAsset {
  chainId: number;
  symbol: string;
  chain?: Pick<ChainRecord, "chainId" | "protocol" | "name">;
  /** Missing or empty for the chain's own coin, like `address`. */
  id?: string;
  address?: string;
  decimal?: number;
  balance?: string;
  price?: { price?: number | string };
}

/** A payment on an EVM chain, from the first letter to its hash. */
export function useSendToken(asset: SentAsset) {
  const { chainId, symbol, id = "", address = "", decimal = 18 } = asset;
  const isCoin = !address;
  const { mixpanelTrackEvent } = useMixpanel();
  const from = useSelector(mainWalletSelector)?.address ?? "";
  const chain = useSelector((state: RootState) => chainsSelector(state).find((known) => known.chainId === chainId));
  const live = useSelector((state: RootState) => infoCoinOrTokenSelector(state, asset));
  const coinBalance = chain?.balance?.balance ?? "0";
  const balance = (isCoin ? coinBalance : live.balance) ?? "0";

  const signer = useCheckSigner({ chainId, contract: isCoin ? undefined : { id, address } });
  const { stateSetupContract } = useVYNContext();
  const fee = useTransferFee({ chainId, id, balance }, signer.signerReady && (isCoin || stateSetupContract));
  const receiver = useReceiver(chainId, address);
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
  const to = receiver.address;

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
  /** Known once Send has been pressed, for one form alone. */
  const [exact, setExact] = useState({ form: "", fee: "" });
  const purse = { isCoin, decimals: decimal, balance, coinBalance, fee: exact.form === form ? exact.fee : fee };
  const fault = findAmountFault(amount, purse);

  const type = (typed: string) => {
    const text = readTypedAmount(typed);
    if (text === undefined) return;
    setAmount(text);
    setIsPressed(false);
  };

  const confirm = async () => {
    if (sending.isSending || isPricing) return;
    if (!amount || !to || fault) return setIsPressed(true);
    setIsPricing(true);
    try {
      const quote = await quoteTransfer({ chainId, id, decimals: decimal, to, amount: value });
      if (newestForm.current !== form) return;
      setExact({ form, fee: quote.fee });
      if (findAmountFault(amount, { ...purse, fee: quote.fee })) return;
      confirmation.current?.showModal({ fee: quote.fee, onSendEffect: () => pay(quote) });
    } catch {
      if (newestForm.current === form) sending.fail();
    } finally {
      setIsPricing(false);
    }
  };

  // What the sheet shows is what is paid: everything here is of the moment at which Send was pressed.
  const pay = async (quote: Quote) => {
    const event = {
      ...assetEvent(asset),
      from: from.toLowerCase(),
      to: receiver.text.toLowerCase(),
      amount: value,
      amountUsd: toFiat(value, asset.price?.price),
      gasFee: quote.fee,
    };
    const hash = await sending.send(async () => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetInitiated, event);
      const [wallet, tokens] = [VYNController.getWalletController(), VYNController.getContractController()];
      if (!to || !from) return undefined;
      // The price of this moment: with that of the last minute a payment might wait for hours.
      const now = String((await wallet?.getFeeChain(chainId)) ?? "");
      const options = { memo: "", gasPrice: now, shownGasPrice: quote.gasPrice, shownGas: quote.gas, from };
      return isCoin
        ? wallet?.sendTransaction(chainId, to, value, options)
        : tokens?.sendTokenContract(chainId, id, to, value, decimal, symbol, options);
    });
    if (!hash) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetCompleted, { ...event, transactionHash: hash });
    if (isOpen.current) NavigationService.navigate(Screen_Name.TokenDetail, { data: asset });
    // Out of sight, for whoever comes back.
    setTimeout(() => {
      receiver.setText("");
      setAmount("");
      sending.end();
    }, 500);
  };

  return {
    ...{ signer, receiver, sending, confirmation, confirm, isBusy: isPricing || sending.isSending },
    ...{ from, chain, balance, fee: purse.fee, amount, value, type, isPressed },
    fault: amount ? fault : undefined,
    canTakeMost: !isCoin || purse.fee !== undefined,
    takeMost: () => type(largestAmount(purse)),
  };
}
