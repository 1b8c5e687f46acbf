import { useState } from "react";
import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { useNoBack } from "~/components/useNoBack";
import { WaitingView } from "~/components/WaitingView";
import { useGoHome } from "~/features/wallets/useGoHome";
import { useTranslation } from "~/i18n";
import { PicturePage } from "./PicturePage";

/** The wallet is set up. There is no way back from here: the next step connects it. */
export default function CongratScreen() {
  const { t } = useTranslation();
  const goHome = useGoHome();
  const [isWaiting, setIsWaiting] = useState(false);
  useNoBack();

  const finish = () => {
    if (isWaiting) return;
    setIsWaiting(true);
    goHome();
  };

  return (
    <>
      <PicturePage
        picture={AppImages.congrat}
        title={t("congratScreen.titleCongratulation")}
        text={t("congratScreen.captionCongratulation")}
      >
        <Button primary block onClick={finish}>
          {t("congratScreen.finish")}
        </Button>
      </PicturePage>
      {isWaiting && <WaitingView />}
    </>
  );
}
