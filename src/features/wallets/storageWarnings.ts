import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";

const warn = (name: "modalDataUnsaved" | "modalNotErased") =>
  showVYNAlert(
    "warning",
    translate(`notifee.${name}Title`),
    translate(`notifee.${name}Description`),
    translate(`notifee.${name}OkButton`),
  );

/** The device keeps nothing any more. What needs to be written down before it is done is not done. */
export const tellUnsaved = () => warn("modalDataUnsaved");

/** What was to go is still there. */
export const tellNotErased = () => warn("modalNotErased");
