import { LogBox } from "react-native";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { files } from "~/platform/files";
import { splash } from "~/platform/splash";
import { setUpMixPanel } from "~/services/analytics";
import { saveLogOnSentry, setupSentry } from "~/services/crashLog";
import { setStoreApiVYN } from "~/services/gatewayApi";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { fetchListDapp } from "~/store/browser/actions";
import { fetchAc } from "~/store/config/actions";
import { onStoreFault } from "~/store/faults";

const nothing = () => {};

/** Known warnings of packages, which are hidden during development. */
const oldNews = [
  "Looks like you",
  "EventEmitter.removeListener",
  "Setting a timer for a long period of time",
  "Non-serializable values were found in the navigation state.",
  "Expected style",
  "Using an insecure random number generator",
  "API/INIT: ",
  "VirtualizedLists should never be nested",
];

const steps: Record<string, () => unknown> = {
  // On iOS the picture of the system stays until the app's own logo is drawn.
  splash: () => OS.IS_Android && splash.hide(),
  crashLog: () => {
    setupSentry();
    onStoreFault(saveLogOnSentry);
  },
  console: () => {
    if (buildConfig.hasTestSwitches) LogBox.ignoreLogs(oldNews);
    // Users have no use for console output, and it may contain private data.
    else Object.assign(console, { warn: nothing, error: nothing });
  },
  analytics: setUpMixPanel,
  gateway: () => setStoreApiVYN({ dispatch: staticDispatch, getState: readState }),
  avatars: () => files.makeFolder(OS.AvatarFolder),
  lock: () => staticDispatch(setIsAppUnlocked(false)),
  flags: () => staticDispatch(fetchAc()),
  dapps: () => staticDispatch(fetchListDapp()),
};

/** What does not need the stored state. One step that fails does not stop the others. */
export function initApp() {
  for (const [name, step] of Object.entries(steps)) {
    Promise.resolve()
      .then(step)
      .catch((error) => saveLogOnSentry(`start-${name} ${error}`));
  }
}
