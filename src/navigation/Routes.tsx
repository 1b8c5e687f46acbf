import {
  DefaultTheme,
  NavigationContainer,
  type NavigationState,
  useNavigationContainerRef,
} from "@react-navigation/native";
import { memo, useEffect, useMemo } from "react";
import { type GestureResponderEvent, StyleSheet, View } from "react-native";
import { initialWindowMetrics, SafeAreaProvider } from "react-native-safe-area-context";
import { swallowSecondTap } from "~/components/sheets/swallowTaps";
import { useColors } from "~/components/useColors";
import { backButton } from "~/platform/backButton";
import { OS } from "~/platform/device/os";
import { network } from "~/platform/network";
import { storage } from "~/platform/storage";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { routingInstrumentation } from "~/services/crashLog";
import { getActiveRouteName, NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { firstRoute } from "./firstRoute";
import { holdBehindLock } from "./holdBehindLock";
import { AppStack } from "./stack";
import { openingOf } from "./transitions";

const pressed = { x: 0, y: 0, at: 0 };

/** Only looks on: whatever is pressed takes the press itself. */
function notePress({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
  Object.assign(pressed, { x: pageX, y: pageY, at: Date.now() });
  return false;
}

function routeChanged(state: NavigationState | undefined) {
  holdBehindLock(state);
  // The second tap of a double tap would press the next screen.
  if (Date.now() - pressed.at < 1000) swallowSecondTap(pressed.x, pressed.y);
  const route = getActiveRouteName(state);
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.RouteScreen, { screen: route });
  // The unlock screen is passed over: this remembers what the user was looking at.
  if (route && route !== Screen_Name.Welcomeback) storage.set("prevScreen", route);
}

// A browser tells its metrics only when something is drawn, and without any nothing would be.
const metrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, width: OS.Width, height: OS.Height },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/**
 * The navigation root: one stack, known to the navigation service, watched for a lost connection. It draws nothing again when
 * the parts of the start around it do.
 */
export const Routes = memo(function Routes() {
  const colors = useColors();
  const container = useNavigationContainerRef();
  const theme = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.mainBackground } }),
    [colors],
  );

  useEffect(() => NavigationService.setContainer(container), [container]);

  // On phones the navigator handles the Back button itself; a browser's has to be passed on to it.
  useEffect(
    () =>
      backButton.listen(() => {
        // The lock and the PIN's set-up refuse Back by themselves, but their code may still be missing.
        if (openingOf(NavigationService.getCurrentRoute() ?? "").gestureEnabled === false) return true;
        if (!container.canGoBack()) return false;
        container.goBack();
        return true;
      }),
    [container],
  );

  useEffect(
    () =>
      network.listen((connected) => {
        // An unknown reachability is no reason to take the wallet away from its owner.
        if (connected === false) NavigationService.navigate(Screen_Name.Offline);
        // Lines drop while a phone sleeps. What is back before the unlock need not be told after it.
        else NavigationService.dropWaiting(Screen_Name.Offline);
      }),
    [],
  );

  return (
    <SafeAreaProvider initialMetrics={metrics}>
      <View style={StyleSheet.absoluteFill} onStartShouldSetResponderCapture={notePress}>
        <NavigationContainer
          ref={container}
          theme={theme}
          onReady={() => routingInstrumentation.registerNavigationContainer(container)}
          onStateChange={routeChanged}
          documentTitle={{ enabled: false }}
        >
          <AppStack first={firstRoute()} />
        </NavigationContainer>
      </View>
    </SafeAreaProvider>
  );
});
