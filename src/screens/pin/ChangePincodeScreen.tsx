/*
 * Takes a new PIN, typed twice, and puts it in place of the old one. useNewPin keeps both entries
 * and says which of them is current, NewPinPad draws that one, and the callbacks here report the
 * two steps. Once the entries agree, the PIN is stored, the stack is reset to the dashboard and
 * the success is announced.
 */
import { LightLook } from "~/components/LightLook";
import { Page } from "~/components/Page";
import { showToast } from "~/components/toast/showToast";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { NewPinPad } from "./NewPinPad";
import { useNewPin } from "./useNewPin";

/** Opened after the old PIN was entered. That one stays valid until the new one is stored. */
function ChangePincodeScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();

  const newPin = useNewPin({
    onTyped: () => mixpanelTrackEvent(MIXPANEL_EVENTS.ChangePincodeStep1),
    onConfirmed: async () => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.ChangePincodeStep2);
      // A refused store stops here: the user stays on the pad, which reads isRefused and says so.
      // Using newPin inside its own initialiser works because this callback runs only after the
      // hook has returned.
      if (!(await newPin.store())) return;
      NavigationService.reset(Screen_Name.DashBoard);
      if (await LocalNotifications.updatePincodeSuccess()) return;
      // Also shown to users without notifications.
      const text2 = t("changePincodeScreen.successDescription");
      showToast({ type: "success", text2, position: "bottom" });
    },
  });

  return (
    <LightLook>
      <Page>
        <NewPinPad
          light
          newPin={newPin}
          title={t(newPin.step === "typing" ? "changePincodeScreen.titleSetup" : "changePincodeScreen.titleConfirm")}
          description={t("changePincodeScreen.desciption")}
        />
      </Page>
    </LightLook>
  );
}

export default emptyBehindLock(ChangePincodeScreen);
