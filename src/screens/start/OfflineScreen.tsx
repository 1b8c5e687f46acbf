import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { useTranslation } from "~/i18n";
import { restart } from "~/platform/restart";
import { PicturePage } from "./PicturePage";

/** A dead end on purpose: only a restart makes sure that everything connects anew. */
export function OfflineScreen() {
  const { t } = useTranslation();
  return (
    <PicturePage picture={AppImages.offline} title={t("offlineScreen.title")} text={t("offlineScreen.descrption")}>
      <Button primary block onClick={restart.app}>
        {t("offlineScreen.tryAgainButtonLabel")}
      </Button>
    </PicturePage>
  );
}
