import { useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import type { TransactionPopupStatus } from "./NewStatusTransactionPopup";

/** A payment that is quicker than this needs no popup. */
const SHORT = 500;

/** Carries out one payment at a time and tells the status popup how it goes. */
export function useSending() {
  const popup = useRef<SheetHandle>(null);
  const isRunning = useRef(false);
  const [status, setStatus] = useState<TransactionPopupStatus>("start");

  /** `pay` gives the transaction's hash, or nothing when it was surely not sent; and so does this. */
  const send = async (pay: () => Promise<string | undefined>) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setStatus("progress");
    const showing = setTimeout(() => popup.current?.showModal(), SHORT);
    const hash = await pay().catch(() => undefined);
    clearTimeout(showing);
    isRunning.current = false;
    setStatus(hash ? "start" : "error");
    if (hash) popup.current?.closeModal();
    else popup.current?.showModal();
    return hash;
  };

  return { send, status, popup, isSending: status === "progress" };
}
