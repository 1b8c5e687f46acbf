import { useEffect } from "react";
import { showVYNAlert } from "~/components/alert";
import { warnNotErased, warnUnsaved } from "~/features/wallets/storageWarnings";
import { translate } from "~/i18n";
import { finishInterrupted } from "~/keys/keyJournal";
import { restart } from "~/platform/restart";
import { appStore } from "./store";

const tell = (name: "modalDataSetAside" | "modalDataUnreadable", onDone?: () => void) =>
  showVYNAlert(
    "warning",
    translate(`notifee.${name}Title`),
    translate(`notifee.${name}Description`),
    translate(`notifee.${name}OkButton`),
    onDone,
  );

/** Only now is it known which wallets there are. */
async function finishLastRun() {
  if (!(await finishInterrupted())) warnNotErased();
}

/** Says so when the state could not be read or is not being saved, instead of losing wallets without a word. */
export function useRecovery() {
  useEffect(() => {
    appStore.persistor.restored.then((found) => {
      finishLastRun();
      if (found === "damaged") tell("modalDataSetAside");
      if (found === "unreadable") tell("modalDataUnreadable", restart.app);
    });
    appStore.persistor.refused.then(warnUnsaved);
  }, []);
}
