import { translate } from "~/i18n";
import { biometrics } from "~/platform/biometrics";
import { OS } from "~/platform/device/os";
import { storage } from "~/platform/storage";
import { readState, staticDispatch } from "~/store/access";
import { setBiometricLock } from "~/store/security/actions";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { PermissionHelper } from "../permissions/permissions";

/** Shows the device's own prompt. Anything but a clear yes is a no. */
export const askBiometrics = async () =>
  (await biometrics.ask(translate("authen.promptMessage"), translate("welcombackScreen.cancelButton"))) === "yes";

const checkPermisson = async () => OS.IS_Android || (await PermissionHelper.requestPermission("faceID")).accept;

/** Turns biometric unlock on or off. False: the system keeps the sensor from this app, and nothing has changed. */
export async function switchBiometricUnlock() {
  if (!(await checkPermisson())) return false;
  const { biometric } = readState().security;
  if (biometric) storage.remove(BIOMETRIC_KEY);
  else storage.set(BIOMETRIC_KEY, "true");
  staticDispatch(setBiometricLock(!biometric));
  return true;
}
