interface Size {
  width: number;
  height: number;
}

/** What the device says about itself. Apart from the two functions, read once when the app loads. */
export interface Device {
  /** The road that the app takes where Android and iOS differ. A browser takes the one the build names. */
  platform: "android" | "ios";
  appVersion: string;
  bundleId: string;
  isTablet: boolean;
  hasNotch: boolean;
  statusBarHeight: number;
  /** What the app may draw on, and the whole screen with the system's bars. */
  window: Size;
  screen: Size;
  /** The app's own folder as an address without a closing "/". On iOS it moves with every update of the app. */
  documentsFolder: string;
  /** Stays the same for this installation. */
  uniqueId(): string;
  /** Language codes ("vi"), the preferred one first. */
  languages(): string[];
}
