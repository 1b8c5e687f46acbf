import { createStackNavigator, type StackNavigationOptions } from "@react-navigation/stack";
import { useReducedMotion } from "~/components/motion";
import { routeNames } from "~/services/screenNames";
import { Reachable } from "./Reachable";
import { screens } from "./screens";
import { openingOf } from "./transitions";

const Stack = createStackNavigator();

// Without a height of its own, a tall screen would push its footer out of a browser's window instead of scrolling.
const screenOptions: StackNavigationOptions = { headerShown: false, cardStyle: { flex: 1 } };

/** Every screen of the app under its route name; "Splash" decides where a start leads. */
export function AppStack({ first = "Splash" }: { first?: string }) {
  const isStill = useReducedMotion();
  return (
    <Stack.Navigator
      initialRouteName={first}
      screenOptions={screenOptions}
      screenLayout={({ children }) => <Reachable>{children}</Reachable>}
    >
      {routeNames.map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screens[name]}
          options={isStill ? { ...openingOf(name), animation: "none" } : openingOf(name)}
        />
      ))}
    </Stack.Navigator>
  );
}
