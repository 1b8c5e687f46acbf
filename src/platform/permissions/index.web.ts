/*
 * Maps the browser's separate permission sources onto the same three states as on a phone. What
 * request does not settle itself it leaves to check, and the exported methods wrap both, since a
 * browser may throw on a permission it does not know.
 */
import { attempt } from "../attempt";
import { biometrics } from "../biometrics";
import type { Permission, PermissionState, Permissions } from "./api";

/**
 * Notifications say "default" where the Permissions API says "prompt"; both mean that the question
 * is still open.
 */
const named = { granted: "granted", denied: "blocked", prompt: "refused", default: "refused" } as const;

async function check(permission: Permission): Promise<PermissionState> {
  if (permission === "photos") return "granted";
  if (permission === "faceID") return (await biometrics.getBiometricType()) ? "granted" : "blocked";
  if (permission === "notifications") return globalThis.Notification ? named[Notification.permission] : "blocked";
  return named[(await navigator.permissions.query({ name: "camera" as PermissionName })).state];
}

async function request(permission: Permission): Promise<PermissionState> {
  if (permission === "notifications" && globalThis.Notification) return named[await Notification.requestPermission()];
  if (permission === "camera" && (await check(permission)) !== "granted") {
    // The browser asks when the camera is opened, and not before.
    try {
      const camera = await navigator.mediaDevices.getUserMedia({ video: true });
      // Only the question was wanted: without this the camera would keep running.
      for (const track of camera.getTracks()) track.stop();
      return "granted";
    } catch (error) {
      // Without a camera this is no refusal: codes are read from pictures.
      if (error instanceof DOMException && error.name === "NotFoundError") return "granted";
    }
  }
  // A refused camera lands here too, and its state is read again to tell "blocked" from "refused".
  return check(permission);
}

export const permissions: Permissions = {
  check: (permission) => attempt(() => check(permission)),
  request: (permission) => attempt(() => request(permission)),
  // No page can open the browser's settings.
  openSettings: async () => false,
};
