import { useEffect } from "react";
import { Image, View } from "react-native";
import { useSelector } from "react-redux";
import { AppImages } from "~/components/images/appImages";
import { createStyles } from "~/components/styles";
import { setI18nConfig } from "~/i18n";
import { fetchWaitingScreens } from "~/navigation/lazyScreen";
import { Routes } from "~/navigation/Routes";
import { configApi } from "~/services/http";
import { useMessaging } from "~/services/messaging/useMessaging";
import { useVYNContext } from "~/services/vynContext";
import { readState, staticDispatch } from "~/store/access";
import { languageSelector, useThirdViewSelector } from "~/store/config/selectors";
import { cleanAllPendingTransactions } from "~/store/reactiveTransaction/actions";
import { fetchReferralCode, fetchReferralInfo } from "~/store/referral/actions";
import { fetchCryptoSupportByVender } from "~/store/vender/actions";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { firstScreenIsShown } from "./firstPaint";
import { useAutoLock } from "./useAutoLock";
import { useLinks } from "./useLinks";
import { useLogin } from "./useLogin";
import { useRecovery } from "./useRecovery";
import { useToastHub } from "./useToastHub";
import { useVersionCheck } from "./useVersionCheck";

/** In a browser pictures come over the line, and this one is for the time when there is none. */
function fetchOfflinePicture() {
  const { uri } = Object(AppImages.offline);
  if (uri) Image.prefetch(uri).catch(() => undefined);
}

/** The first thing behind the logo: listeners, the language and the screens. It lives as long as the app. */
export function Bootstrap() {
  const language = useSelector(languageSelector);
  const isOtherAppShown = useSelector(useThirdViewSelector);
  const wallet = useSelector(mainWalletSelector)?.address;
  const { stateSetUpWallet } = useVYNContext();
  const shownState = useAutoLock();
  useLogin();
  useMessaging();

  useEffect(() => {
    configApi();
    // The screens draw themselves first; what they need next follows, and then what they may need.
    const timers = [
      setTimeout(firstScreenIsShown, 300),
      setTimeout(fetchOfflinePicture, 1000),
      setTimeout(fetchWaitingScreens, 2000),
    ];
    return () => timers.forEach(clearTimeout);
  }, []);
  useEffect(() => setI18nConfig(language), [language]);
  useEffect(() => {
    // An agreed name: it cleans up by going on with the payments that were pending when the app ended.
    if (wallet && stateSetUpWallet) staticDispatch(cleanAllPendingTransactions({ wallet }));
  }, [wallet, stateSetUpWallet]);
  useEffect(() => {
    staticDispatch(fetchCryptoSupportByVender(readState().vender.default));
  }, []);
  useEffect(() => {
    if (!wallet) return;
    staticDispatch(fetchReferralCode());
    staticDispatch(fetchReferralInfo());
  }, [wallet]);
  useLinks();
  useToastHub();
  useVersionCheck();
  useRecovery();

  const isCovered = shownState !== "active" && !isOtherAppShown && wallet && stateSetUpWallet;
  return (
    <>
      <Routes />
      {isCovered && (
        <View style={styles.cover}>
          <Image source={AppImages.splash} style={styles.logo} />
        </View>
      )}
    </>
  );
}

const styles = createStyles({
  cover: {
    // Over sheets and popups too, which are drawn after it.
    zIndex: 1,
    position: "absolute",
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "#FFFFFF",
  },
  logo: { width: 150, height: 150 },
});
