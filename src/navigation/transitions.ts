import type { StackNavigationOptions } from "@react-navigation/stack";
import { OS } from "~/platform/device/os";

const fromRight: StackNavigationOptions = { animation: "slide_from_right" };
const fromBottom: StackNavigationOptions = OS.IS_Android ? {} : { animation: "slide_from_bottom" };
const platformDefault: StackNavigationOptions = {};
/** The lock is white in every theme, like the logo before it. A dark moment in between would flash. */
const white = { cardStyle: { flex: 1, backgroundColor: "#FFFFFF" } };

/** How a route opens; one that is not listed slides in from the right. */
const openings: Record<string, StackNavigationOptions> = {
  Splash: white,
  Browser1: fromBottom,
  // The wallet behind the lock must stay hidden, during the transition and during a gesture.
  Welcomeback: { ...white, animation: "none", gestureEnabled: false },
  // Neither has a way back but its own: the wallet exists by then.
  SetupPinCode: { ...fromRight, gestureEnabled: false },
  Congrat: { ...fromRight, gestureEnabled: false },
  QRScan: fromBottom,
  Receive: fromBottom,
  SearchWeb: fromBottom,
  ReceiveVYNChain: fromBottom,
  ReferralQR: fromBottom,
  WCRequestScreen: fromBottom,
  WCRequestScreenV2: fromBottom,
  CheckWordPharse: platformDefault,
  Start: platformDefault,
  ImportWallet: platformDefault,
  Webview: platformDefault,
  BackupCloud: platformDefault,
  SelectMethodImport: platformDefault,
  ImportCloud: platformDefault,
  // Over the whole screen: on a card, which iOS would show, the header would leave room for the status bar once more.
  Vender: { ...fromBottom, presentation: "modal" },
};

export const openingOf = (route: string) => openings[route] ?? fromRight;
