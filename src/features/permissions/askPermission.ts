/*
 * Turns a permission into a plain yes or no: it checks first, asks the system only if access is
 * not yet granted, and explains a refusal in an alert that leads to the settings.
 */
import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";
import { permissions } from "~/platform/permissions";
import { PermissionHelper } from "./permissions";

const refusals = { camera: "notificationDescriptionCamera", photos: "notificationPhotoLibraryCamera" } as const;

/** Asks for the camera or the photos. After a refusal it shows where that can be changed. */
export async function askPermission(permission: keyof typeof refusals): Promise<boolean> {
  const known = await PermissionHelper.checkPermission(permission);
  const { accept } = known.accept ? known : await PermissionHelper.requestPermission(permission);
  if (!accept)
    showVYNAlert(
      "warning",
      translate("sendTokenScreen.notificationTitle"),
      translate(`sendTokenScreen.${refusals[permission]}`),
      translate("sendTokenScreen.okButton"),
      permissions.openSettings,
      translate("sendTokenScreen.cancelButton"),
    );
  // The alert is not awaited: false returns while it may still be open.
  return accept;
}
