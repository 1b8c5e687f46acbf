import { useEffect, useRef, useState } from "react";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import type { SheetHandle } from "~/components/sheets/Sheet";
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
import { useCheckSigner } from "./useCheckSigner";
import { useReceiver } from "./useReceiver";
import { useSending } from "./useSending";
import { useTransferFee } from "./useTransferFee";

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
  const { fee, gasPrice } = useTransferFee(
    { chainId, id, balance },
    signer.signerReady && (isCoin || stateSetupContract),
  );
  const receiver = useReceiver(chainId, address);
  const sending = useSending();
  const confirmation = useRef<SheetHandle>(null);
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

  const purse = { isCoin, decimals: decimal, balance, coinBalance, fee };
  const fault = findAmountFault(amount, purse);

  const type = (typed: string) => {
    const text = readTypedAmount(typed);
    if (text === undefined) return;
    setAmount(text);
    setIsPressed(false);
  };

  const confirm = () => {
    if (sending.isSending) return;
    if (amount && receiver.address && !fault) confirmation.current?.showModal();
    else setIsPressed(true);
  };

  // The sheet keeps the function of the moment at which it was opened, and with it everything that it uses from here.
  const value = plainAmount(amount);
  const pay = async () => {
    const event = {
      ...assetEvent(asset),
      from: from.toLowerCase(),
      to: receiver.text.toLowerCase(),
      amount: value,
      amountUsd: toFiat(value, asset.price?.price),
      gasFee: fee,
    };
    const hash = await sending.send(async () => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetInitiated, event);
      const [wallet, tokens] = [VYNController.getWalletController(), VYNController.getContractController()];
      const to = receiver.address;
      if (!to || !from) return undefined;
      // The price of this moment: with that of the last minute a payment might wait for hours.
      const now = String((await wallet?.getFeeChain(chainId)) ?? "");
      const options = { memo: "", gasPrice: now, shownGasPrice: gasPrice, from };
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
    ...{ signer, receiver, sending, confirmation, confirm, pay },
    ...{ from, chain, balance, fee, amount, value, type, isPressed },
    fault: amount ? fault : undefined,
    canTakeMost: !isCoin || fee !== undefined,
    takeMost: () => type(largestAmount(purse)),
  };
}
