import { useEffect, useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useScreenFocused } from "~/components/useScreenFocused";
import { withinFee } from "~/features/fees/withinFee";
import { appState } from "~/platform/appState";
import type { RefusalReason, SendResult } from "~/wallet/refusal";
import type { TransactionPopupStatus } from "./SendingPopup";

/** A payment that is quicker than this needs no popup. */
const SHORT = 500;

export interface ConfirmedPayment {
  chainId: number;
  /** The fee on the sheet: decimal text in the chain's own coin. */
  shownFee: string | undefined;
  pay(shownFee: string | undefined): Promise<SendResult>;
  /** Says that it failed in another way than by the popup, to who has confirmed and turned to something else. */
  tellFailure(): unknown;
}

/** Carries out one payment at a time and tells the status popup how it goes. */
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

  const end = (now: TransactionPopupStatus = "start") => {
    isRunning.current = false;
    setStatus(now);
  };

  /**
   * Gives the transaction's hash, or nothing when it was surely not sent, or when the person no longer wants it at its new
   * fee. After a payment nothing is paid until `end`: taps that were meant for the first one still reach the screen while it
   * leaves.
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
    const sent = await withinFee(chainId, shownFee, pay, makeRoom).catch(() => null);
    clearTimeout(showing);
    if (sent === undefined || sent?.transactionHash) popup.current?.closeModal();
    else {
      fail(sent?.error);
      if (!isShown.current || appState.current() !== "active") tellFailure();
    }
    if (sent === undefined) end();
    return sent?.transactionHash;
  };

  /** Says that nothing was sent, and why if there is a reason. */
  const fail = (reason?: RefusalReason) => {
    setError(reason);
    end("error");
    popup.current?.showModal();
  };

  return { send, end, fail, status, error, popup, isSending: status === "progress" };
}
