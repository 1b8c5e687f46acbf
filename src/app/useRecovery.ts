import { useEffect } from "react";
import { showVYNAlert } from "~/components/alert";
import { tellUnsaved } from "~/features/wallets/tellUnsaved";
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

const loadCustody = () => import("~/wallet/custody");

/** Says so when the state could not be read or is not being saved, instead of losing wallets without a word. */
export function useRecovery() {
  useEffect(() => {
    appStore.persistor.restored.then((found) => {
      // Only then is it known which wallets there are.
      if (found !== "unreadable") loadCustody().then(({ finishWhatWasBegun }) => finishWhatWasBegun());
      if (found === "damaged") tell("modalDataSetAside");
      if (found === "unreadable") tell("modalDataUnreadable", restart.app);
    });
    appStore.persistor.refused.then(tellUnsaved);
  }, []);
}
