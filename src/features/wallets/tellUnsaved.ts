import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";

/** The device keeps nothing any more. What needs to be written down before it is done is not done. */
export const tellUnsaved = () =>
  showVYNAlert(
    "warning",
    translate("notifee.modalDataUnsavedTitle"),
    translate("notifee.modalDataUnsavedDescription"),
    translate("notifee.modalDataUnsavedOkButton"),
  );
