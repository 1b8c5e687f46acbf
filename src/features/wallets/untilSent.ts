import { hideToast, readToast, showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";

/** In milliseconds: a shorter wait needs no message. */
const SHORT_MS = 500;

/** Waits until confirmed payments are sent, with a message when that takes long. */
export async function untilSent(waiting: Promise<void>) {
  const request = {
    type: "loading",
    text1: translate("sendTokenScreen.sendingPopupTitle"),
    text2: translate("sendTokenScreen.sendingPopupDescription"),
    visibilityTime: 30_000,
  } as const;
  const telling = setTimeout(() => showToast(request), SHORT_MS);
  await waiting;
  clearTimeout(telling);
  if (readToast() === request) hideToast();
}
