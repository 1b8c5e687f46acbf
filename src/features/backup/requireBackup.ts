import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { mainWallet } from "~/store/wallet/selectors";

/**
 * Whether the main wallet's phrase is backed up. If not, it warns the user and opens the backup: money that arrives
 * before could be lost with the device.
 */
export function requireBackup(): boolean {
  const wallet = mainWallet(readState());
  if (wallet?.doneSafeWordPharse) return true;
  showVYNAlert(
    "warning",
    translate("dashboardScreen.titleNoteBackUp"),
    translate("dashboardScreen.descriptionNoteBackUp"),
    translate("dashboardScreen.labelBackupNow"),
    () => NavigationService.navigate(Screen_Name.EditAndSecureWallet, { data: wallet }),
  );
  return false;
}
