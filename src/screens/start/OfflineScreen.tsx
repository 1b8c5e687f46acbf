import { Image } from "react-native";
import { Button } from "~/components/Button";
import { SSafeAreaView } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";
import { restart } from "~/platform/restart";

/** A dead end on purpose: only a restart makes sure that everything connects anew. */
export function OfflineScreen() {
  const { t } = useTranslation();
  return (
    <SSafeAreaView style={styles.screen}>
      <Image source={AppImages.offline} style={styles.picture} resizeMode="contain" />
      <TextVYN heading="h5" semiBold textAlign="center" marginTop={24}>
        {t("offlineScreen.title")}
      </TextVYN>
      <TextVYN sub textAlign="center" marginTop={8} marginBottom={32}>
        {t("offlineScreen.descrption")}
      </TextVYN>
      <Button primary block onClick={restart.app}>
        {t("offlineScreen.tryAgainButtonLabel")}
      </Button>
    </SSafeAreaView>
  );
}

const styles = createStyles({
  screen: { alignItems: "center", justifyContent: "center", paddingHorizontal: 24 },
  picture: { width: 240, height: 200 },
});
