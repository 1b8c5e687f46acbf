import { attempt } from "../attempt";
import { buildConfig } from "../config";
import { sandboxService } from "../config/sandbox";
import { device } from "../device";
import { testDevice } from "../testDevice";
import type { Notifications, WalletNotificationPayload } from "./api";

const opened = new Set<(data: Record<string, unknown>) => void>();

export const notifications: Notifications = {
  async allow() {
    if (!globalThis.Notification) return false;
    // Do not wait for the answer: a browser's question can stay open for as long as the page does.
    if (Notification.permission === "default") void attempt(() => Notification.requestPermission());
    return Notification.permission !== "denied";
  },
  // No push service reaches this page. The sandbox takes any name for a device, a live backend shall not get one.
  token: async () =>
    buildConfig.API_VYN_CHAIN === sandboxService("gateway") ? `browser-${device.uniqueId()}` : undefined,
  onToken: () => () => {},
  createChannel: async () => undefined,
  show: (notification) =>
    attempt(() => {
      const { title, body, data = {}, media } = notification;
      const pretended = testDevice();
      pretended.inbox = [...(pretended.inbox ?? []), notification];
      if (globalThis.Notification?.permission !== "granted") return false;
      const shown = new Notification(title, { body, icon: media });
      shown.onclick = () => {
        window.focus();
        for (const heard of opened) heard(data);
      };
      return true;
    }, false),
  onPush(heard) {
    if (!buildConfig.hasTestSwitches) return () => {};
    const tell = (event: Event) => heard((event as CustomEvent<WalletNotificationPayload>).detail);
    globalThis.addEventListener?.("push", tell);
    return () => globalThis.removeEventListener?.("push", tell);
  },
  onBackgroundPush() {},
  onOpened(heard) {
    opened.add(heard);
    return () => opened.delete(heard);
  },
};
