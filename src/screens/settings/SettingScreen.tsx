/*
 * Draws the settings menu and decides which rows this build, device and user get. Most rows simply
 * navigate, some reporting the press first. Security and the biometric switch may first ask the
 * user to prove who they are, through `useProof`, whose sheet is drawn at the end of the page. The
 * network row stays away until `useNetworkSwitch` offers it, which happens through taps on the
 * version text at the bottom.
 */
import { useSelector } from "react-redux";
import { NoFlexContainer, RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { SettingRow } from "~/components/SettingRow";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { getDefaultNameWallet } from "~/core/nameRules";
import { requireBackup } from "~/features/backup/requireBackup";
import { switchBiometricUnlock } from "~/features/pin/biometricPrompt";
import { isLockOn, useProof } from "~/features/pin/useProof";
import { useTranslation } from "~/i18n";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { links } from "~/platform/links";
import { permissions } from "~/platform/permissions";
import { MIXPANEL_EVENTS, MIXPANEL_SETTING_LABEL, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { acSelector, languageSelector } from "~/store/config/selectors";
import { connectedAppsSelector } from "~/store/revoke/selectors";
import { securitySelector } from "~/store/security/selectors";
import { isPhraseHidden } from "~/store/wallet/safety";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { showReportBug } from "./showReportBug";
import { useNetworkSwitch } from "./useNetworkSwitch";

/**
 * The keys are more than names: each is also the icon's name and the accessible label of its link,
 * so a new entry needs an icon of the same name.
 */
const social = {
  facebook: buildConfig.FACEBOOK_URL,
  twitter: buildConfig.TWITTER_URL,
  telegram: buildConfig.TELEGRAM_URL,
};

type Social = keyof typeof social;
/**
 * A network without an address in this build is dropped, so openSocial gets only kinds that have
 * one. The cast is needed because Object.keys returns plain strings.
 */
const socials = (Object.keys(social) as Social[]).filter((kind) => social[kind]);
const openSocial = (kind: Social) => links.open(social[kind]);

/** The way to every setting. */
export default function SettingScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const wallet = useSelector(mainWalletSelector);
  const language = useSelector(languageSelector);
  const { appLock, biometric, deviceSupportBiometric } = useSelector(securitySelector);
  const flags = useSelector(acSelector);
  const hasDapps = useSelector(connectedAppsSelector).length > 0;
  const network = useNetworkSwitch();
  const proof = useProof();
  useHideModal();

  // Returns a press handler rather than navigating at once, so it can be called while drawing.
  // Without a label the press is not reported.
  const open = (route: string, label?: string) => () => {
    if (label) mixpanelTrackEvent(MIXPANEL_EVENTS.SettingItemClicked, { label });
    NavigationService.navigate(route);
  };
  // Carries no label because askForSecurity reports the press itself; adding one would count it
  // twice.
  const openSecurity = open(Screen_Name.Security);

  // The press is reported before any proof is asked for, so it counts even if the user then gives
  // up.
  const askForSecurity = async () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.SettingItemClicked, { label: MIXPANEL_SETTING_LABEL.Security });
    // With the lock on, the screen opens only as the callback of a successful proof; with it off
    // there is nothing to prove against, and it opens directly.
    if (await isLockOn()) proof.prove(openSecurity);
    else openSecurity();
  };

  // Reports the change that is wanted, before it is tried: with biometrics off it sends prevState
  // false and newState true, whether or not the switch then succeeds.
  const changeBiometrics = async () => {
    const change = { prevState: biometric, newState: !biometric };
    mixpanelTrackEvent(MIXPANEL_EVENTS.SecurityUnlockBiometricsToggle, change);
    // When the switch does not go through, the user is taken to the system's settings for the app.
    if (!(await switchBiometricUnlock())) permissions.openSettings();
  };
  // Otherwise anyone with the unlocked phone could add a fingerprint and open the app later.
  const onPressUnlockBiometric = () =>
    biometric ? changeBiometrics() : proof.prove(changeBiometrics, { byPin: true });

  // Goes on only when requireBackup allows it.
  const openAirdrop = () => {
    if (requireBackup()) NavigationService.navigate(Screen_Name.ActiveCode);
  };

  // Picks the colour of the mark on the wallet row: red while a wallet's `doneSafeWordPharse` is
  // not set, yellow otherwise. The yellow is seen only when `isSafe` does not hold.
  const safety = wallet && !wallet.doneSafeWordPharse ? colors.sematicRed : colors.semanticYellow;
  // Both conditions must hold for the mark to vanish. A wallet with `doneSafeWordPharse` set but a
  // phrase that is not hidden gets the yellow one; so does the row when there is no wallet, as
  // `isSafe` is then undefined.
  const isSafe = wallet?.doneSafeWordPharse && isPhraseHidden(wallet);

  return (
    <Page title={t("settingScreen.title")} hideBack>
      <NoFlexContainer alignItems="stretch" gap={12}>
        <SettingRow
          icon="account_balance_wallet-round"
          label={t("settingScreen.wallet")}
          value={wallet?.name || getDefaultNameWallet(language)}
          mark={isSafe ? undefined : safety}
          onPress={open(Screen_Name.ChooseWallet, MIXPANEL_SETTING_LABEL.Wallet)}
        />
        <SettingRow
          icon="people_outline-round"
          label={t("settingScreen.contact")}
          onPress={open(Screen_Name.Contact, MIXPANEL_SETTING_LABEL.Contact)}
        />
        <SettingRow icon="lock-round" label={t("settingScreen.security")} onPress={askForSecurity} />
        {deviceSupportBiometric && appLock && (
          <SettingRow
            icon="fingerprint-round"
            label={t("securityScreen.biometricLockLabel")}
            isOn={biometric}
            onPress={onPressUnlockBiometric}
          />
        )}
        <SettingRow
          icon="tune-round"
          label={t("settingScreen.preference")}
          onPress={open(Screen_Name.Preference, MIXPANEL_SETTING_LABEL.Preference)}
        />
        <SettingRow
          icon="candlestick_chart-round"
          label={t("settingScreen.networkAppearance")}
          onPress={open(Screen_Name.ManageChain)}
        />
        {flags.d && (
          <SettingRow
            icon="walletconnect"
            label={t("settingScreen.walletConnect")}
            onPress={open(Screen_Name.WCSession, MIXPANEL_SETTING_LABEL.WalletConnect)}
          />
        )}
        {flags.p && (
          <SettingRow
            icon="remove_moderator"
            label={t("settingScreen.permissions")}
            mark={hasDapps ? colors.orange : undefined}
            onPress={open(Screen_Name.Revoke, MIXPANEL_SETTING_LABEL.Revoke)}
          />
        )}
        {network.isOffered && (
          <SettingRow
            icon="wb_sunny-round"
            label="Network"
            value={network.current.toUpperCase()}
            onPress={network.ask}
          />
        )}
        {flags.d && buildConfig.API_URL !== "" && (
          <SettingRow icon="promo_code" label={t("settingScreen.promoCode")} onPress={openAirdrop} />
        )}
        {buildConfig.DNS_SENTRY_PROD !== "" && (
          <SettingRow icon="people_outline-round" label="Feedback" right={null} onPress={showReportBug} />
        )}
      </NoFlexContainer>

      <RowContainer justifyContent="center" gap={24} marginTop={24}>
        {socials.map((kind) => (
          <Touchable key={kind} role="link" aria-label={kind} small onPress={() => openSocial(kind)}>
            <AppIcon name={kind} size={24} color={colors.textSub} />
          </Touchable>
        ))}
      </RowContainer>
      <TextVYN sub textAlign="center" paddingVertical={16} onPress={network.tapVersion}>
        {OS.AppVersion}
      </TextVYN>

      {proof.sheet}
    </Page>
  );
}
