import { type BottomTabBarProps, createBottomTabNavigator } from "@react-navigation/bottom-tabs";
import { memo } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { AboveTabBar } from "~/components/aboveTabBar";
import { barColor, quietInk } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { COLUMN, createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import type { PlainKey } from "~/i18n/keys";
import { OS } from "~/platform/device/os";
import { acSelector } from "~/store/config/selectors";
import { Reachable } from "./Reachable";
import { SecurityBadge } from "./SecurityBadge";
import { tabScreens } from "./tabScreens";

type Look = { icon: string; label: PlainKey };

const setting: Look = { icon: "settings-round", label: "bottomBar.labelSetting" };
const looks: Record<string, Look> = {
  Wallet: { icon: "account_balance_wallet-outlined", label: "bottomBar.labelWallet" },
  Browser: { icon: "language-outlined", label: "bottomBar.labelBrowser" },
  Reward: { icon: "card_giftcard-round", label: "bottomBar.labelReward" },
};

export const getImageByRoute = (tab: string) => looks[tab] ?? setting;

export const tabBarOptions = { headerShown: false, lazy: true };

const Tab = createBottomTabNavigator();

/** The app's home: up to four tabs. */
export default function AppBottomTab() {
  const { d: hasBrowser } = useSelector(acSelector);
  const tabs = (["Wallet", "Browser", "Reward", "Setting"] as const).filter((tab) => hasBrowser || tab !== "Browser");
  return (
    <Tab.Navigator
      screenOptions={tabBarOptions}
      screenLayout={({ children }) => (
        <AboveTabBar.Provider value={true}>
          <Reachable>{children}</Reachable>
        </AboveTabBar.Provider>
      )}
      tabBar={({ insets, ...props }) => <BottomTabBarComponent {...props} />}
    >
      {tabs.map((name) => (
        <Tab.Screen key={name} name={name} component={tabScreens[name]} />
      ))}
    </Tab.Navigator>
  );
}

type BarProps = Omit<BottomTabBarProps, "insets">;

// Without the insets, which are new ones each time the navigator draws.
export const BottomTabBarComponent = memo(function BottomTabBarComponent({ state, descriptors, navigation }: BarProps) {
  const { t } = useTranslation();
  const colors = useColors();

  return (
    <View style={{ backgroundColor: colors.mainBackground }}>
      <View role="navigation" style={[styles.bar, { backgroundColor: barColor(colors) }]}>
        <View style={styles.items}>
          {state.routes.map((route, index) => {
            const isFocused = index === state.index;
            const color = isFocused ? colors.primary : quietInk(colors);
            const { icon, label } = getImageByRoute(route.name);
            const options = descriptors[route.key]?.options;

            const press = () => {
              const event = navigation.emit({ type: "tabPress", target: route.key, canPreventDefault: true });
              if (!isFocused && !event.defaultPrevented) navigation.navigate(route.name);
            };

            return (
              <Touchable
                key={route.key}
                aria-selected={isFocused}
                // The browser's word for it.
                aria-current={isFocused && "page"}
                aria-label={options?.tabBarAccessibilityLabel}
                testID={options?.tabBarButtonTestID}
                fade={0.7}
                onPress={press}
                onLongPress={() => navigation.emit({ type: "tabLongPress", target: route.key })}
                style={styles.item}
              >
                <View>
                  <AppIcon name={icon} size={24} color={color} />
                  {route.name === "Setting" && <SecurityBadge />}
                </View>
                <TextVYN fontSize={12} lineHeight={18} color={color} numberOfLines={1}>
                  {t(label)}
                </TextVYN>
              </Touchable>
            );
          })}
        </View>
      </View>
    </View>
  );
});

const styles = createStyles({
  bar: {
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    paddingTop: 9,
    paddingBottom: OS.HAS_NOTCH ? 24 : 14,
  },
  items: { ...COLUMN, flexDirection: "row", justifyContent: "space-evenly" },
  // Four touch targets of 100 are wider than the design's own screen: they share the row.
  item: { maxWidth: 100, flexGrow: 1, flexShrink: 1, flexBasis: 0, alignItems: "center" },
});
