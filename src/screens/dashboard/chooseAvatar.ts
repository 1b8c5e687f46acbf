/*
 * Offers three sources for the main wallet's avatar and starts the one that is pressed. One list
 * of choices is built on each call, so its texts are translated then, and the list goes to a
 * system alert on Android or to an action sheet elsewhere. The identicon has a screen of its own,
 * while gallery and camera share one helper.
 */
import { showActionSheet, showSystemAlert } from "~/components/sheets/systemDialogs";
import { takeAvatarPhoto } from "~/features/avatars/photo";
import { translate } from "~/i18n";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { mainWallet } from "~/store/wallet/selectors";

/**
 * The address is read at the press, not when the choices appear, and is undefined without a main
 * wallet.
 */
const takePhoto = (source: "library" | "camera") => takeAvatarPhoto(mainWallet(readState())?.address, source);

/** Asks where the main wallet's new face comes from. */
export function chooseAvatar() {
  const choices = [
    {
      option: "identicon",
      text: translate("dashboardScreen.chooseAccountIdenticon"),
      choose: () => NavigationService.navigate(Screen_Name.AccountIdenticon),
    },
    {
      option: "gallery",
      text: translate("dashboardScreen.chooseImageLabel"),
      choose: () => takePhoto("library"),
    },
    {
      option: "camera",
      text: translate("dashboardScreen.takePhotoLabel"),
      choose: () => takePhoto("camera"),
    },
  ].map(({ option, text, choose }) => ({
    text,
    onPress: () => {
      // Tracked before the choice runs, so a photo that is then cancelled counts too.
      staticMixpanelTrackEvent(MIXPANEL_EVENTS.ChangeAvatarOptionClicked, { option });
      choose();
    },
  }));

  if (OS.IS_Android) return showSystemAlert(translate("dashboardScreen.titleChooseAvatar"), "", choices);
  // Cancel carries no handler, so pressing it runs none of the choices.
  const cancel = { label: translate("dashboardScreen.cancelLabel") };
  return showActionSheet({ options: [cancel, ...choices.map(({ text, onPress }) => ({ label: text, onPress }))] });
}
