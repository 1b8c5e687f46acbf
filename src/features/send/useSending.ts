import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useScreenFocused } from "~/components/useScreenFocused";
import { withinFee } from "~/features/fees/withinFee";
import { Declined } from "~/payments/feeLimit";
import { hashOf, Refusal, type RefusalReason, type SendResult } from "~/payments/refusal";
import { appState } from "~/platform/appState";
import { listenToPaymentStage, readPaymentStage, setPaymentStage } from "./paymentStage";
import type { TransactionPopupStatus } from "./SendingPopup";

/** In milliseconds: a payment that is quicker needs no popup. */
const SHORT = 500;

const NO_QUOTE: RefusalReason = { message: "sendTokenScreen.noQuote", context: {} };

interface ConfirmedPayment {
  chainId: number;
  /** The fee that was shown: decimal text in the chain's own coin. */
  shownFee: string | undefined;
  pay(shownFee: string | undefined): Promise<SendResult>;
  /** Reports a failure by a notification, when the user has left the screen. */
  tellFailure(): unknown;
}

/**
 * Sends one payment at a time and shows its status in the popup. A form that is opened meanwhile shows the same, and sends
 * nothing before that payment is in the history, or has failed.
 */
export function useSending() {
  const popup = useRef<SheetHandle>(null);
  const [failure, setFailure] = useState<{ reason?: RefusalReason }>();

  // Set after a success. The form is closing then, and a double tap may still reach it.
  const hasSent = useRef(false);
  const readStage = () => (hasSent.current ? "sent" : readPaymentStage());
  const stage = useSyncExternalStore(listenToPaymentStage, readStage, readStage);
  const isSending = stage !== "none";
  /** Whether this form sends the payment, and not one that was open before. */
  const [isOwn, setIsOwn] = useState(false);

  // Shows the popup while a payment is being sent, and closes it for the question about a new fee.
  useEffect(() => {
    if (stage !== "sending") return;
    const opening = setTimeout(() => popup.current?.showModal(), SHORT);
    return () => {
      clearTimeout(opening);
      popup.current?.closeModal();
    };
  }, [stage]);
  useEffect(() => {
    if (failure) popup.current?.showModal();
  }, [failure]);

  const isFocused = useScreenFocused();
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = isFocused;
    return () => {
      isShown.current = false;
    };
  }, [isFocused]);

  /**
   * Returns the transaction's hash; undefined when it was surely not sent, when the user has declined a new fee, or while
   * another payment is being sent.
   */
  const send = async ({ chainId, shownFee, pay, tellFailure }: ConfirmedPayment) => {
    if (readStage() !== "none") return undefined;
    setIsOwn(true);
    setPaymentStage("sending");
    try {
      const hash = await withinFee(
        chainId,
        shownFee,
        async (fee) => hashOf(await pay(fee)),
        (isAsked) => setPaymentStage(isAsked ? "asking" : "sending"),
      );
      hasSent.current = true;
      return hash;
    } catch (error) {
      if (error instanceof Declined) return undefined;
      setFailure({ reason: error instanceof Refusal ? error.reason : undefined });
      if (!isShown.current || appState.current() !== "active") tellFailure();
    } finally {
      setIsOwn(false);
      setPaymentStage("none");
    }
  };

  /** For a payment that could not even be tried: tells why. */
  const showFailure = (reason: RefusalReason = NO_QUOTE) => setFailure({ reason });

  const status: TransactionPopupStatus = isSending ? "progress" : failure ? "error" : "start";
  return { send, showFailure, isSending, popup: { ref: popup, status, isOwn, error: failure?.reason } };
}
