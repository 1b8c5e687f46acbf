import { Image } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { FlexContainer, SSafeAreaView, SScrollView } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { LightLook } from "~/components/LightLook";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useNoBack } from "~/components/useNoBack";
import { WaitingView } from "~/components/WaitingView";
import { PinPad } from "~/features/pin/PinPad";
import { usePinCheck } from "~/features/pin/usePinCheck";
import { wipe } from "~/features/wallets/wipe";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { fetchAc } from "~/store/config/actions";
import { useUnlock } from "./useUnlock";

/** Stands between a locked app and its content. */
export default function WebcombackScreen() {
  const { t } = useTranslation();
  const { unlock, isBusy } = useUnlock();
  const { entry, failures, error, forget } = usePinCheck(
    async () => (await unlock()) || forget(),
    () => staticDispatch(fetchAc()),
  );
  useNoBack();

  const askToWipe = () =>
    showVYNAlert(
      "warning",
      t("welcombackScreen.alertWaringTitle"),
      t("welcombackScreen.descriptionWarning"),
      t("welcombackScreen.okButton"),
      () => {
        staticMixpanelTrackEvent(MIXPANEL_EVENTS.RestoreWalletClicked);
        wipe();
      },
      t("welcombackScreen.cancelButton"),
      undefined,
      undefined,
      true,
    );

  return (
    <LightLook>
      <FlexContainer>
        <SSafeAreaView edges={["top", "bottom"]}>
          <StatusBarVYN />
          <SScrollView contentContainerStyle={styles.middle}>
            {OS.Height > 690 && <Image source={AppImages.logo_transparent} style={styles.logo} />}
            <TextVYN heading="h4" bold textAlign="center" role="heading">
              {t("welcombackScreen.title")}
            </TextVYN>
            <TextVYN sub textAlign="center" marginTop={4} marginBottom={24}>
              {t("welcombackScreen.description")}
            </TextVYN>
            <PinPad light entry={entry} failures={failures} error={error} />
          </SScrollView>
          <TextVYN typo="body" small sub textAlign="center" paddingHorizontal={32}>
            {t("welcombackScreen.troubleMessage")}
          </TextVYN>
          <Button transparent block onClick={askToWipe}>
            {t("welcombackScreen.restore")}
          </Button>
        </SSafeAreaView>
      </FlexContainer>
      {isBusy && <WaitingView />}
    </LightLook>
  );
}

const styles = createStyles({
  middle: { flexGrow: 1, justifyContent: "center" },
  logo: { width: 72, height: 72, alignSelf: "center", marginBottom: 8 },
});
