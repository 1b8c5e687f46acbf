import { showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";

/** Says how something has ended that was begun earlier: in the device's own way, or else in the app's. */
export async function tellEnd(telling: Promise<boolean>, isDone: boolean, key: string) {
  if (await telling) return;
  const text2 = translate(`notifee.${key}${isDone ? "Success" : "Failed"}Title`);
  showToast({ type: isDone ? "success" : "error", position: "bottom", text2 });
}
