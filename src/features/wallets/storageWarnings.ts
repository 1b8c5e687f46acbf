import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";

const warn = (name: "modalDataUnsaved" | "modalNotErased") =>
  showVYNAlert(
    "warning",
    translate(`notifee.${name}Title`),
    translate(`notifee.${name}Description`),
    translate(`notifee.${name}OkButton`),
  );

/** The device's storage fails. Actions that need a note in storage first are refused. */
export const warnUnsaved = () => warn("modalDataUnsaved");

/** What was to go is still there. */
export const warnNotErased = () => warn("modalNotErased");
