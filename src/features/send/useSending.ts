import { useEffect, useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useScreenFocused } from "~/components/useScreenFocused";
import { withinFee } from "~/features/fees/withinFee";
import { appState } from "~/platform/appState";
import { Declined } from "~/wallet/feeLimit";
import { hashOf, Refusal, type RefusalReason, type SendResult } from "~/wallet/refusal";
import type { TransactionPopupStatus } from "./SendingPopup";

/** In milliseconds: a payment that is quicker needs no popup. */
const SHORT = 500;

export interface ConfirmedPayment {
  chainId: number;
  /** The fee that was shown: decimal text in the chain's own coin. */
  shownFee: string | undefined;
  pay(shownFee: string | undefined): Promise<SendResult>;
  /** Reports a failure by a notification, when the user has left the screen. */
  tellFailure(): unknown;
}

/** Sends one payment at a time and shows its status in the popup. */
export function useSending() {
  const isFocused = useScreenFocused();
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = isFocused;
    return () => {
      isShown.current = false;
    };
  }, [isFocused]);
  const popup = useRef<SheetHandle>(null);
  const isRunning = useRef(false);
  const [status, setStatus] = useState<TransactionPopupStatus>("start");
  const [error, setError] = useState<RefusalReason>();

  const end = (now: TransactionPopupStatus) => {
    isRunning.current = false;
    setStatus(now);
  };
  /** Allows the next payment after a success. A screen that closes need not call it. */
  const reset = () => end("start");

  /**
   * Returns the transaction's hash; undefined when it was surely not sent, when the user has declined a new fee, or while
   * another payment is on its way.
   * After a success it sends nothing more until `reset` is called, since a double tap may still reach the leaving screen.
   */
  const send = async ({ chainId, shownFee, pay, tellFailure }: ConfirmedPayment) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setStatus("progress");
    let showing: ReturnType<typeof setTimeout> | undefined;
    const showSoon = () => {
      showing = setTimeout(() => popup.current?.showModal(), SHORT);
    };
    const hide = () => {
      clearTimeout(showing);
      popup.current?.closeModal();
    };
    showSoon();
    const makeRoom = (isAsked: boolean) => (isAsked ? hide() : showSoon());
    try {
      const hash = await withinFee(chainId, shownFee, async (fee) => hashOf(await pay(fee)), makeRoom);
      hide();
      return hash;
    } catch (failure) {
      clearTimeout(showing);
      if (failure instanceof Declined) {
        hide();
        reset();
        return undefined;
      }
      fail(failure instanceof Refusal ? failure.reason : undefined);
      if (!isShown.current || appState.current() !== "active") tellFailure();
    }
  };

  /** Shows that nothing was sent, and the reason if there is one. */
  const fail = (reason?: RefusalReason) => {
    setError(reason);
    end("error");
    popup.current?.showModal();
  };

  return { send, reset, fail, status, error, popup, isSending: status === "progress" };
}
