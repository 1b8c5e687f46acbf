import { hideToast, readToast, showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";

/** Nobody has to be told of a shorter wait. */
const SHORT_MS = 500;

/** For what waits until a payment has left: says so when that takes long. */
export async function untilSent(waiting: Promise<void>) {
  const text = (key: string) => translate(`sendTokenScreen.sendingPopup${key}`);
  const request = {
    type: "loading",
    text1: text("Title"),
    text2: text("Description"),
    visibilityTime: 30_000,
  } as const;
  const telling = setTimeout(() => showToast(request), SHORT_MS);
  await waiting;
  clearTimeout(telling);
  if (readToast() === request) hideToast();
}
