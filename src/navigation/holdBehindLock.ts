import type { NavigationState } from "@react-navigation/native";
import { ModalWrapper } from "~/components/ModalWrapper";
import { lockLayers } from "~/components/sheets/layers";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { mainWallet } from "~/store/wallet/selectors";

let isHeld = false;

/** Questions and alerts for the owner wait behind the lock. It counts from its first moment, when its code may still be missing. */
export function holdBehindLock(state: NavigationState | undefined) {
  const isLocked = state?.routes.some(({ name }) => name === Screen_Name.Welcomeback) ?? false;
  if (isLocked === isHeld) return;
  isHeld = isLocked;
  lockLayers(isLocked);
  if (isLocked) ModalWrapper.setAside();
  else ModalWrapper.bringBack(mainWallet(readState()) !== undefined);
}
