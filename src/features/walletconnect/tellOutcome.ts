import { showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";

/** The sheet has gone by then: what became of the request is said here as well as to the dapp. */
export function tellOutcome(method: string, isDone: boolean) {
  const what = /^eth_send(Raw)?Transaction$/.test(method) ? "Transaction" : "Action";
  const text2 = translate(`wcRequestTransactionModal.${isDone ? "success" : "failed"}${what}`);
  showToast({ type: isDone ? "success" : "error", position: "bottom", bottomOffset: 70, text2 });
}
