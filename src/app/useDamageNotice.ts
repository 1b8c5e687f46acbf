import { useEffect } from "react";
import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";
import { restart } from "~/platform/restart";
import { appStore } from "./store";

const tell = (name: string, onDone?: () => void) =>
  showVYNAlert(
    "warning",
    translate(`notifee.${name}Title`),
    translate(`notifee.${name}Description`),
    translate(`notifee.${name}OkButton`),
    onDone,
  );

/** Says so when the state could not be read or is not being saved, instead of losing wallets without a word. */
export function useDamageNotice() {
  useEffect(() => {
    appStore.persistor.restored.then((found) => {
      if (found === "damaged") tell("modalDataSetAside");
      if (found === "unreadable") tell("modalDataUnreadable", restart.app);
    });
    appStore.persistor.refused.then(() => tell("modalDataUnsaved"));
  }, []);
}
