import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { PicturePage } from "~/components/PicturePage";
import { useTranslation } from "~/i18n";
import { network } from "~/platform/network";
import { restart } from "~/platform/restart";

// Without a line, a browser would put its own error page in place of the app.
const tryAgain = async () => {
  if ((await network.isConnected()) !== false) restart.app();
};

/** A dead end on purpose: only a restart makes sure that everything connects anew. */
export function OfflineScreen() {
  const { t } = useTranslation();
  return (
    <PicturePage picture={AppImages.offline} title={t("offlineScreen.title")} text={t("offlineScreen.descrption")}>
      <Button primary block onClick={tryAgain}>
        {t("offlineScreen.tryAgainButtonLabel")}
      </Button>
    </PicturePage>
  );
}
