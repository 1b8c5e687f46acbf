import { useEffect, useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useScreenFocused } from "~/components/useScreenFocused";
import { appState } from "~/platform/appState";
import type { RefusalReason, SendResult } from "~/wallet/payments";
import type { TransactionPopupStatus } from "./SendingPopup";

/** A payment that is quicker than this needs no popup. */
const SHORT = 500;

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
   * Gives the transaction's hash, or nothing when it was surely not sent. `pay` answers undefined when the person has changed
   * their mind: nobody has to tell them. After a payment nothing is paid until `end`: taps
   * that were meant for the first one still reach the screen while it leaves.
   *
   * `tellFailure`: in another way than by the popup, for who has confirmed and turned to something else.
   */
  const send = async (pay: () => Promise<SendResult | undefined>, tellFailure: () => unknown) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setStatus("progress");
    const showing = setTimeout(() => popup.current?.showModal(), SHORT);
    const sent = await pay().catch(() => null);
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
