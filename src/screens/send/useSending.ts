import { useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { whileKeyIsUsed } from "~/wallet/keyUse";
import type { TransactionPopupStatus } from "./SendingPopup";

/** A payment that is quicker than this needs no popup. */
const SHORT = 500;

/** Carries out one payment at a time and tells the status popup how it goes. */
export function useSending() {
  const popup = useRef<SheetHandle>(null);
  const isRunning = useRef(false);
  const [status, setStatus] = useState<TransactionPopupStatus>("start");

  const end = (now: TransactionPopupStatus = "start") => {
    isRunning.current = false;
    setStatus(now);
  };

  /**
   * `pay` gives the transaction's hash, or nothing when it was surely not sent; and so does this. After a payment nothing
   * is paid until `end`: taps that were meant for the first one still reach the screen while it leaves.
   */
  const send = async (pay: () => Promise<string | undefined>) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setStatus("progress");
    const showing = setTimeout(() => popup.current?.showModal(), SHORT);
    const hash = await whileKeyIsUsed(pay).catch(() => undefined);
    clearTimeout(showing);
    if (hash) popup.current?.closeModal();
    else fail();
    return hash;
  };

  /** Says that nothing was sent. */
  const fail = () => {
    end("error");
    popup.current?.showModal();
  };

  return { send, end, fail, status, popup, isSending: status === "progress" };
}
