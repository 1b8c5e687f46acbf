import type { Sensor, Unlock } from "./biometrics/api";
import { buildConfig } from "./config";
import type { Device } from "./device/api";
import type { ShownNotification } from "./notifications/api";

/** What a journey pretends about the device, set as `testDevice` on the page before or while the app runs. */
interface TestDevice {
  /** The road that the app takes, whatever the build says. Read when the app loads. */
  platform?: Device["platform"];
  /** The sensor that the device seems to have, and what the user answers when it is asked. */
  sensor?: Sensor;
  finger?: Unlock;
  /** The link that seems to have opened the app. Later ones come as `dispatchEvent(new CustomEvent("link", { detail }))`. */
  link?: string;
  /** Every notification that the app has shown. */
  inbox?: ShownNotification[];
}

/** Empty in release builds, where nothing can be simulated. */
export const testDevice = (): TestDevice => {
  if (!buildConfig.hasTestSwitches) return {};
  const page = globalThis as { testDevice?: TestDevice };
  page.testDevice ??= {};
  return page.testDevice;
};
