import { useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { whileKeyIsUsed } from "~/wallet/keyUse";
import type { RefusalReason, SendResult } from "~/wallet/payments";
import type { TransactionPopupStatus } from "./SendingPopup";

/** A payment that is quicker than this needs no popup. */
const SHORT = 500;

/** Carries out one payment at a time and tells the status popup how it goes. */
export function useSending() {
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
   */
  const send = async (pay: () => Promise<SendResult | undefined>) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setStatus("progress");
    const showing = setTimeout(() => popup.current?.showModal(), SHORT);
    const sent = await whileKeyIsUsed(pay).catch(() => null);
    clearTimeout(showing);
    if (sent === undefined || sent?.transactionHash) popup.current?.closeModal();
    else fail(sent?.error);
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
