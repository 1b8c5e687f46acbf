import type { StackNavigationOptions } from "@react-navigation/stack";
import { Platform } from "react-native";
import { OS } from "~/platform/device/os";

/**
 * A screen that opens at once also says how the one below it is drawn. That one may still be on its way in: if it did not go on
 * following its own progress, it would stop there for good.
 */
const atOnce: StackNavigationOptions = {
  animation: "none",
  cardStyleInterpolator: ({ current: { progress }, layouts: { screen } }) => ({
    cardStyle: {
      transform: [{ translateX: progress.interpolate({ inputRange: [0, 1], outputRange: [screen.width, 0] }) }],
    },
  }),
};
const fromRight: StackNavigationOptions = { animation: "slide_from_right" };
// Browsers have no transition of their own.
const platformDefault: StackNavigationOptions = Platform.OS === "web" ? atOnce : {};
const fromBottom: StackNavigationOptions = OS.IS_Android ? platformDefault : { animation: "slide_from_bottom" };
/** The lock is white in every theme, like the logo before it. A dark moment in between would flash. */
const white = { cardStyle: { flex: 1, backgroundColor: "#FFFFFF" } };

/** How a route opens; one that is not listed slides in from the right. */
const openings: Record<string, StackNavigationOptions> = {
  Splash: white,
  Browser1: fromBottom,
  // The wallet behind the lock must stay hidden, during the transition and during a gesture.
  Welcomeback: { ...white, ...atOnce, gestureEnabled: false },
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
