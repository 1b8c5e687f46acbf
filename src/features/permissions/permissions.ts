import { permissions } from "~/platform/permissions";
import type { Permission, PermissionState } from "~/platform/permissions/api";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";

export interface PermissionResult {
  accept: boolean;
  /** Refused for good: only the system's settings can change it. */
  blocked: boolean;
  /** The device did not answer. */
  error: boolean;
}

const resultOf = (state: PermissionState | undefined): PermissionResult => ({
  accept: state === "granted",
  blocked: state === "blocked",
  error: state === undefined,
});

export const PermissionHelper = {
  checkPermission: async (permission: Permission) => resultOf(await permissions.check(permission)),

  async requestPermission(permission: Permission) {
    // The system's question may put the app in the background, which is no reason to lock it.
    setIgnoreBackgroundState(true);
    return resultOf(await permissions.request(permission));
  },
};
