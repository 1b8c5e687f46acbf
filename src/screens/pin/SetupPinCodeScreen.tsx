/*
 * Has the first PIN of the device typed twice, stores it and completes the wallet that was being
 * made. Equal entries lead either to the biometric sheet or straight to finish, and the sheet's
 * button calls the same finish. From there the PIN is stored, the wallet state is updated, the
 * making is closed in the key journal and the congratulation screen opens. Going back instead
 * drops the unfinished wallet.
 */
import { useNavigation } from "@react-navigation/native";
import { useRef } from "react";
import { useSelector } from "react-redux";
import { Page } from "~/components/Page";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useNoBack } from "~/components/useNoBack";
import { useOnePress } from "~/components/useOnePress";
import { useRouteData } from "~/components/useRouteData";
import { sleeper } from "~/core/async";
import { dropUnfinishedWallet } from "~/features/wallets/dropUnfinishedWallet";
import { warnUnsaved } from "~/features/wallets/storageWarnings";
import { useTranslation } from "~/i18n";
import { finishMaking } from "~/keys/keyJournal";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { fetchAc } from "~/store/config/actions";
import { securitySelector } from "~/store/security/selectors";
import { setPinCodeWallet } from "~/store/wallet/actions";
import { NewPinPad } from "./NewPinPad";
import { RequestFaceIdModalRef } from "./OfferBiometrics";
import { useNewPin } from "./useNewPin";

/**
 * The PIN of this device, set once with its first wallet. `isOwed`: there are wallets that have been in use without one, so
 * there is no way back from here.
 */
export default function SetupPinCodeScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { deviceSupportBiometric } = useSelector(securitySelector);
  const navigation = useNavigation();
  const { isOwed } = useRouteData<{ isOwed?: boolean }>();
  const biometricSheet = useRef<SheetHandle>(null);
  useNoBack();

  // Refers to newPin, which is declared further down; that works because it runs only on a press
  // or after the second entry, when both exist.
  const finish = useOnePress(async () => {
    biometricSheet.current?.closeModal();
    mixpanelTrackEvent(MIXPANEL_EVENTS.SetupPinCodeStep2);
    staticDispatch(fetchAc());
    // The order matters: the wallet state must not say that there is a PIN before the secure store
    // has taken it. On a refusal the pad shows the error and typing the last digit again leads
    // back here.
    if (!(await newPin.store())) return false;
    staticDispatch(setPinCodeWallet());
    // The list is read from the store at this moment and not from a render, so that it holds the
    // wallets as they are after the dispatch above.
    if (!(await finishMaking(readState().wallet.listWallet.map(({ address }) => address)))) {
      warnUnsaved();
      return false;
    }
    await sleeper(200);
    NavigationService.navigate(Screen_Name.Congrat);
    return true;
  });

  const newPin = useNewPin({
    onTyped: () => mixpanelTrackEvent(MIXPANEL_EVENTS.SetupPinCodeStep1),
    onConfirmed: () => (deviceSupportBiometric ? biometricSheet.current?.showModal() : finish.press()),
  });

  const giveUp = async () => {
    await dropUnfinishedWallet();
    // After an import there is no earlier screen to return to.
    if (!navigation.canGoBack()) NavigationService.reset(Screen_Name.Start);
  };

  return (
    // Once the PIN is being stored, giving up would take the wallet from under it.
    <Page hideBack={isOwed || finish.isBusy} onLeftAction={giveUp}>
      <NewPinPad
        newPin={newPin}
        title={t(newPin.step === "typing" ? "setupPinCodeScreen.titleSetup" : "setupPinCodeScreen.titleConfirm")}
        description={t("setupPinCodeScreen.desciption")}
      />
      <RequestFaceIdModalRef ref={biometricSheet} onContinue={finish.press} />
    </Page>
  );
}
