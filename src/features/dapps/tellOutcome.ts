import { showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";
import { delayUntilInFront } from "~/services/waitForUnlock";

/** What became of a request. Its sheet may have gone, and the user, too: then they read it when they are back. */
export async function tellOutcome(method: string, isDone: boolean) {
  await delayUntilInFront();
  const what = /^eth_send(Raw)?Transaction$/.test(method) ? "Transaction" : "Action";
  const text2 = translate(`wcRequestTransactionModal.${isDone ? "success" : "failed"}${what}`);
  showToast({ type: isDone ? "success" : "error", position: "bottom", text2 });
}
