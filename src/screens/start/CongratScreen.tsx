/*
 * Congratulates the user and leads on to the home screen. The button's work runs through
 * `useOnePress`, and a waiting view covers the page for as long as that is busy.
 */
import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { PicturePage } from "~/components/PicturePage";
import { useNoBack } from "~/components/useNoBack";
import { useOnePress } from "~/components/useOnePress";
import { WaitingView } from "~/components/WaitingView";
import { useGoHome } from "~/features/wallets/useGoHome";
import { useTranslation } from "~/i18n";

/** The wallet is set up. There is no way back from here: the next step connects it. */
export default function CongratScreen() {
  const { t } = useTranslation();
  const goHome = useGoHome();
  useNoBack();
  // `goHome` is awaited, so the press ends only when the way home is done; without that the
  // waiting view could go too early.
  const finish = useOnePress(async () => {
    await goHome();
    return true;
  });

  return (
    <>
      <PicturePage
        picture={AppImages.congrat}
        title={t("congratScreen.titleCongratulation")}
        text={t("congratScreen.captionCongratulation")}
      >
        <Button primary block onClick={finish.press}>
          {t("congratScreen.finish")}
        </Button>
      </PicturePage>
      {finish.isBusy && <WaitingView />}
    </>
  );
}
