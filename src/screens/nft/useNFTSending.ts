import { useEffect, useRef, useState } from "react";
import { showToast } from "~/components/toast/showToast";
import { useCloseScreen } from "~/components/useCloseScreen";
import { isProofWanted } from "~/features/pin/proofForPayments";
import { useProof } from "~/features/pin/useProof";
import { useSending } from "~/features/send/useSending";
import { translate } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { readState, staticDispatch } from "~/store/access";
import { removeNFT } from "~/store/nft/actions";
import { mainWallet } from "~/store/wallet/selectors";
import { isStillHeld, type NFTOrder, type NFTQuote, quoteNFT } from "./nftQuote";

/** One transfer of an NFT, from its price to its hash. */
export function useNFTSending(order: NFTOrder) {
  const sending = useSending();
  const proof = useProof();
  const [quote, setQuote] = useState<NFTQuote>();
  const [isAsking, setIsAsking] = useState(false);
  const isOpen = useRef(true);
  const close = useCloseScreen();
  /** Over the Wallet tab lie the collection, the NFT, its receiver and this confirmation. */
  const backToWallet = () => close(4);

  useEffect(() => {
    isOpen.current = true;
    let again: ReturnType<typeof setTimeout>;
    const ask = async (pause: number) => {
      const answer = await attempt(() => quoteNFT(order));
      if (!isOpen.current) return;
      if (answer) setQuote(answer);
      else again = setTimeout(ask, pause, pause * 2);
    };
    ask(2000);
    return () => {
      isOpen.current = false;
      clearTimeout(again);
    };
  }, [order]);

  const pay = async ({ fee, send }: NFTQuote) => {
    const { name, chainId } = order.nft;
    const hash = await sending.send({
      chainId,
      shownFee: fee,
      pay: send,
      tellFailure: () => LocalNotifications.transactionNotificationNFT(false, name),
    });
    if (!hash) return;
    showToast({ position: "bottom", text2: translate("wcRequestTransactionModal.successTransaction") });
    backToWallet();
  };

  /** Sending needs a known fee: without one, a press reads it again, or shows what is wrong. */
  const findQuote = async () => {
    setIsAsking(true);
    const answer = await attempt(() => quoteNFT(order));
    const isHeld = answer ? true : await attempt(() => isStillHeld(order));
    setIsAsking(false);
    if (!isOpen.current) return;
    if (answer) setQuote(answer);
    else sending.showFailure(isHeld === false ? { message: "notNFTOwner", context: {} } : undefined);
  };

  const press = async () => {
    if (sending.isSending || isAsking) return;
    if (!quote) return findQuote();
    if (await isProofWanted()) proof.prove(() => pay(quote));
    else pay(quote);
  };

  /** The user has read that it failed. */
  const dismiss = () => {
    if (sending.popup.error?.message !== "notNFTOwner") return;
    const wallet = mainWallet(readState())?.address;
    if (wallet) staticDispatch(removeNFT(wallet, order.nft.id));
    backToWallet();
  };

  return {
    press,
    proof,
    fee: quote?.fee,
    isBusy: sending.isSending || isAsking,
    popup: { ...sending.popup, onEffect: dismiss },
  };
}
