/*
 * Shows the main wallet in a header, with a greeting for the time of day and a row of round
 * buttons. Wallet, language, theme and the scanner flag come from the store, while what the other
 * presses lead to is handed in by the parent. Changing the theme is the exception and is
 * dispatched from here. The greeting is worked out when the screen gains focus and stays until it
 * does so again.
 */
import { memo, useEffect, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { RoundButton } from "~/components/RoundButton";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { COLUMN, createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useScreenFocused } from "~/components/useScreenFocused";
import { cutOf, getDefaultNameWallet } from "~/core/nameRules";
import { WalletAvatar } from "~/features/avatars/WalletAvatar";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { setTheme } from "~/store/config/actions";
import { acSelector, languageSelector, themeSelector } from "~/store/config/selectors";
import { themes } from "~/store/config/state";
import { mainWalletSelector } from "~/store/wallet/selectors";

type Press = () => void;
type HeaderWalletProps = {
  onChangeAvatar?: Press;
  onLeftAction?: Press;
  /** Without them the bell and the add button are missing. */
  onNotificaiton?: Press;
  onAddAction?: Press;
  /**
   * Its absence does not hide the scan button, which depends on the flag d alone.
   */
  onScanQRCode?: Press;
};

/**
 * Taken from the table, so a key added there is allowed at once; hello is the one that no hour
 * leads to.
 */
type Greeting = (typeof greetings)[number][1] | "dashboardScreen.hello";

/** The hour at which each greeting begins, the latest first. */
const greetings = [
  [18, "dashboardScreen.goodNight"],
  [14, "dashboardScreen.goodEvening"],
  [11, "dashboardScreen.goodAfternoon"],
  [4, "dashboardScreen.goodMorning"],
  [0, "dashboardScreen.goodNight"],
] as const;

function greetingNow(): Greeting {
  const hour = new Date().getHours();
  // The first start that is not later than now wins, hence the falling order: 15 fails 18 and
  // meets 14, goodEvening; 2 runs down to 0, goodNight. As hours start at 0, the fallback only
  // serves the type.
  return greetings.find(([from]) => hour >= from)?.[1] ?? "dashboardScreen.hello";
}

/** The main wallet with its avatar, a greeting, and the buttons for scanner, notifications and so on. */
export const HeaderWallet = memo(function HeaderWallet(props: HeaderWalletProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const wallet = useSelector(mainWalletSelector);
  const language = useSelector(languageSelector);
  // Also takes the default when the stored name is an empty string.
  const name = wallet?.name || getDefaultNameWallet(language);
  const theme = useSelector(themeSelector);
  const { d: hasScanner } = useSelector(acSelector);

  // A greeting does not change while the user reads it.
  const focused = useScreenFocused();
  // Mounted out of focus, it starts with the neutral hello until the effect below puts in the real
  // one.
  const [greeting, setGreeting] = useState<Greeting>(() => (focused ? greetingNow() : "dashboardScreen.hello"));
  useEffect(() => {
    // Losing focus changes nothing; coming back reads the clock again.
    if (focused) setGreeting(greetingNow());
  }, [focused]);

  const changeTheme = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.DashboardChangeThemeClicked);
    // Steps to the next theme in the list; past the last one the lookup is undefined, so "light"
    // follows. A theme missing from the list has index -1, and -1 + 1 = 0 picks the first.
    const next = themes[themes.indexOf(theme) + 1] ?? "light";
    mixpanelTrackEvent(MIXPANEL_EVENTS.ChangeTheme, { theme: next });
    staticDispatch(setTheme(next));
  };

  return (
    <View style={styles.header}>
      <StatusBarVYN />
      <Touchable aria-label={t("dashboardScreen.titleChooseAvatar")} onPress={() => props.onChangeAvatar?.()}>
        <WalletAvatar address={wallet?.address ?? ""} size={44} radius={8} />
      </Touchable>
      <View style={styles.words}>
        <TextVYN typo="caption" sub numberOfLines={1}>
          {t(greeting)}
        </TextVYN>
        <Touchable onPress={() => props.onLeftAction?.()} style={styles.name}>
          <TextVYN typo="body" large semiBold numberOfLines={1} ellipsizeMode={cutOf(name)} flexShrink={1}>
            {name}
          </TextVYN>
          <AppIcon name="arrow_drop_down-round" size={20} color={colors.text} />
        </Touchable>
      </View>
      {props.onNotificaiton && (
        <HeaderButton
          glyph="notifications-outlined"
          label={t("notificationScreen.title")}
          onPress={props.onNotificaiton}
        />
      )}
      <HeaderButton
        glyph="drag_indicator-round"
        label={t("preferenceScreen.appearance")}
        color={colors.primary}
        onPress={changeTheme}
      />
      {hasScanner && (
        <HeaderButton
          glyph="qr_computer"
          label={t("sendTokenScreen.scanLabel")}
          onPress={() => props.onScanQRCode?.()}
        />
      )}
      {props.onAddAction && (
        <HeaderButton glyph="add-outlined" label={t("dashboardScreen.addToken")} onPress={props.onAddAction} />
      )}
    </View>
  );
});

type HeaderButtonProps = { glyph: string; label: string; color?: string; onPress: Press };

function HeaderButton({ color, ...button }: HeaderButtonProps) {
  const colors = useColors();
  return <RoundButton {...button} color={color ?? colors.text_toogle} fill={colors.header_action_background} />;
}

/**
 * Outside Android the status bar's height is added on top, so a bar of 44 gives 8 + 44 = 52; on
 * Android it stays 8.
 */
const styles = createStyles({
  header: {
    ...COLUMN,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 8 + (OS.IS_Android ? 0 : OS.StatusBar_Height),
    paddingBottom: 8,
  },
  words: { flex: 1, paddingLeft: 4 },
  // As high as a finger, over the greeting.
  name: {
    flexDirection: "row",
    alignItems: "center",
    alignSelf: "flex-start",
    maxWidth: "100%",
    paddingVertical: 10,
    marginVertical: -10,
  },
});
