import { File, Paths } from "expo-file-system";
import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  addPushTokenListener,
  clearLastNotificationResponse,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  getPermissionsAsync,
  type Notification,
  type NotificationResponse,
  registerTaskAsync,
  requestPermissionsAsync,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from "expo-notifications";
import { defineTask } from "expo-task-manager";
import { Platform } from "react-native";
import { isImage } from "~/core/web";
import { appState } from "../appState";
import { attempt } from "../attempt";
import type { Notifications, WalletNotificationPayload } from "./api";

const BACKGROUND = "push";

const isPush = ({ request }: Notification) =>
  !!request.trigger && "type" in request.trigger && request.trigger.type === "push";

// What the app shows appears at once; a push first goes through the app, which puts wallet names into it.
setNotificationHandler({
  handleNotification: async (notification) => {
    const visible = !isPush(notification);
    return { shouldShowBanner: visible, shouldShowList: visible, shouldPlaySound: visible, shouldSetBadge: visible };
  },
});

function push({ request: { content, trigger } }: Notification): WalletNotificationPayload {
  // iOS leaves the sender's own fields beside the message instead of inside it.
  const beside = trigger && "payload" in trigger ? trigger.payload : undefined;
  return { title: content.title ?? undefined, body: content.body ?? undefined, data: { ...beside, ...content.data } };
}

/** The two push services wrap the same message differently. */
function backgroundPush(payload: unknown): WalletNotificationPayload {
  const { notification, data, aps } = (payload ?? {}) as {
    notification?: { title?: string; body?: string } | null;
    data?: Record<string, unknown>;
    aps?: { alert?: { title?: string; body?: string } };
  };
  const text = notification ?? aps?.alert;
  return { title: text?.title, body: text?.body, data: data ?? {} };
}

/** iOS shows files alone, so the picture or film is fetched first. Android's package shows neither. */
async function attachments(media: string | undefined) {
  if (!media || Platform.OS !== "ios") return undefined;
  const file = await attempt(() => File.downloadFileAsync(media, Paths.cache, { idempotent: true }));
  // A film's first moment is often black.
  return file && [{ identifier: null, url: file.uri, type: null, thumbnailTime: isImage(media) ? 0 : 3 }];
}

export const notifications: Notifications = {
  allow: () => attempt(async () => (await requestPermissionsAsync()).granted, false),
  token: () => attempt(async () => String((await getDevicePushTokenAsync()).data)),
  onToken(changed) {
    const subscription = addPushTokenListener(({ data }) => changed(String(data)));
    return () => subscription.remove();
  },
  createChannel: (id, name) =>
    attempt(async () => {
      if (Platform.OS !== "android") return undefined;
      const channel = { name, importance: AndroidImportance.HIGH, enableLights: false, enableVibrate: true };
      return (await setNotificationChannelAsync(id, channel))?.id;
    }),
  show: ({ title, body, data, media, channelId }) =>
    attempt(async () => {
      // Android drops what its user does not want, without a word.
      if ((await getPermissionsAsync()).status !== "granted") return false;
      const content = { title, body, data, sound: true, attachments: await attachments(media) };
      await scheduleNotificationAsync({ content, trigger: channelId ? { channelId } : null });
      return true;
    }, false),
  onPush(heard) {
    const subscription = addNotificationReceivedListener((notification) => {
      if (isPush(notification)) heard(push(notification));
    });
    return () => subscription.remove();
  },
  onBackgroundPush(heard) {
    // iOS runs the task for a push in front of the app as well, and `onPush` has told of that one.
    defineTask(BACKGROUND, async ({ data }) => appState.current() !== "active" && heard(backgroundPush(data)));
    void attempt(() => registerTaskAsync(BACKGROUND));
  },
  onOpened(heard) {
    const tell = ({ notification }: NotificationResponse) => {
      clearLastNotificationResponse();
      heard(push(notification).data);
    };
    // The tap that opened the app came before there was a listener.
    const first = getLastNotificationResponse();
    if (first) tell(first);
    const subscription = addNotificationResponseReceivedListener(tell);
    return () => subscription.remove();
  },
};
