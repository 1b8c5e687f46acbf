export type Permission = "camera" | "photos" | "faceID" | "notifications";

/** "refused": it may be asked again. "blocked": only the system's settings can change it. */
export type PermissionState = "granted" | "refused" | "blocked";

export interface Permissions {
  /** Does not ask the user. `undefined`: the device did not answer. */
  check(permission: Permission): Promise<PermissionState | undefined>;
  /** May show the system's question. */
  request(permission: Permission): Promise<PermissionState | undefined>;
  /** Opens this app's page in the system's settings. False where there is none. */
  openSettings(): Promise<boolean>;
}
