/*
 * Drives the phone and browser sides of Notifications with a fake notification system. Listeners
 * that the phone side registers land in the shared phone object, and the tests call them by hand
 * or through the mocked scheduleNotificationAsync. One test runs on both sides, the others on the
 * phone alone. A test that changes phone.status must put it back, since the object outlives the
 * test.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import type { Notifications, WalletNotificationPayload } from "./api";

type Heard = (event: unknown) => unknown;
/**
 * Calls to vi.mock are hoisted above ordinary declarations, so the state their factories use must
 * be hoisted as well.
 */
const phone = vi.hoisted(() => ({
  received: [] as Heard[],
  tapped: [] as Heard[],
  behaviour: (() => {}) as Heard,
  lastTap: null as object | null,
  task: (() => {}) as Heard,
  state: "active",
  status: "granted",
}));

vi.mock("react-native", () => ({
  Platform: { OS: "ios" },
  AppState: {
    // Read on each access, so a change of phone.state after the import still takes effect.
    get currentState() {
      return phone.state;
    },
  },
}));
vi.mock("expo-task-manager", () => ({
  defineTask: (_: string, task: Heard) => {
    phone.task = task;
  },
}));
vi.mock("expo-file-system", () => ({ File: {}, Paths: {} }));
vi.mock("expo-notifications", () => {
  const listen = (list: Heard[]) => (heard: Heard) => {
    list.push(heard);
    return { remove: () => list.splice(list.indexOf(heard), 1) };
  };
  return {
    AndroidImportance: {},
    addNotificationReceivedListener: listen(phone.received),
    addNotificationResponseReceivedListener: listen(phone.tapped),
    getLastNotificationResponse: () => phone.lastTap,
    getPermissionsAsync: async () => ({ status: phone.status }),
    clearLastNotificationResponse: () => {
      phone.lastTap = null;
    },
    setNotificationHandler: ({ handleNotification }: { handleNotification: Heard }) => {
      phone.behaviour = handleNotification;
    },
    // Shows and taps in one go. Without a channelId the trigger is null, so isPush is false:
    // onPush stays silent while onOpened gets the data.
    scheduleNotificationAsync: async (request: object) => {
      for (const heard of phone.received) heard({ request });
      for (const heard of phone.tapped) heard({ notification: { request } });
    },
  };
});

class PageNotification {
  static permission = "granted";
  onclick = () => {};
  constructor() {
    // The click waits for a later turn, because show assigns onclick only after the constructor
    // has returned.
    setTimeout(() => this.onclick());
  }
}

afterEach(() => vi.unstubAllGlobals());

const sides = { phone: "./index.ts", browser: "./index.web.ts" };

test.each(Object.entries(sides))("%s: a tap brings back what the notification carried", async (_, side) => {
  vi.stubGlobal("Notification", PageNotification);
  vi.stubGlobal("window", { focus: () => {} });
  const { notifications }: { notifications: Notifications } = await import(side);
  const pushes: WalletNotificationPayload[] = [];
  const stopPushes = notifications.onPush((push) => pushes.push(push));

  const opened = new Promise((heard) => notifications.onOpened(heard));
  expect(await notifications.show({ title: "Sent", body: "1 ETH", data: { routeName: "Notification" } })).toBe(true);
  expect(await opened).toEqual({ routeName: "Notification" });
  expect(pushes).toEqual([]);
  stopPushes();
});

describe("phone", () => {
  test("whoever refuses notifications is not taken for told", async () => {
    const { notifications }: { notifications: Notifications } = await import(sides.phone);
    phone.status = "denied";
    expect(await notifications.show({ title: "Sent", body: "1 ETH" })).toBe(false);
    phone.status = "granted";
  });

  test("the tap that opened the app is told once", async () => {
    const { notifications }: { notifications: Notifications } = await import(sides.phone);
    const data = { routeName: "Notification" };
    phone.lastTap = { notification: { request: { content: { data }, trigger: null } } };
    const heard = vi.fn();
    // The array is built first, so both registrations happen before either is stopped: the first
    // clears lastTap, and the second finds null.
    for (const stop of [notifications.onOpened(heard), notifications.onOpened(heard)]) stop();
    expect(heard.mock.calls).toEqual([[data]]);
  });

  test("a push in front of the app is handed over, not shown by the system", async () => {
    const { notifications }: { notifications: Notifications } = await import(sides.phone);
    const trigger = { type: "push", payload: { routeName: "Reward" } };
    // The content has no data of its own, so the route can only come from trigger.payload, as on
    // iOS. The null body becomes undefined, which toEqual treats as absent.
    const event = { request: { content: { title: "Hello", body: null }, trigger } };
    const heard = new Promise<WalletNotificationPayload>((done) => notifications.onPush(done));
    for (const tell of phone.received) tell(event);
    expect(await heard).toEqual({ title: "Hello", data: { routeName: "Reward" } });
    expect(await phone.behaviour(event)).toMatchObject({ shouldShowBanner: false, shouldPlaySound: false });
  });

  test("the background hears of a push only while the app is not in front", async () => {
    const { notifications }: { notifications: Notifications } = await import(sides.phone);
    const heard = vi.fn();
    notifications.onBackgroundPush(heard);
    const event = { data: { notification: { title: "Hello" }, data: { routeName: "Reward" } } };
    // The round with "active" must be swallowed and the one with "background" passed on, hence
    // exactly one call.
    for (const state of ["active", "background"]) {
      phone.state = state;
      await phone.task(event);
    }
    expect(heard.mock.calls).toEqual([[{ title: "Hello", data: { routeName: "Reward" } }]]);
  });
});
