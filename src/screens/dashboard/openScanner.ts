import { askPermission } from "~/components/askPermission";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

/** Opens the scanner, or says how to let the app use the camera. */
export async function openScanner() {
  if (await askPermission("camera")) NavigationService.navigate(Screen_Name.QRScan);
}
