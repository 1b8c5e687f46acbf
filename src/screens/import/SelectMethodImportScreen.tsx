/*
 * Lets the user choose between two ways to import and opens the matching screen. The phrase leads
 * straight to its form, while the cloud backup asks for a sign-in first.
 */
import { Image, View } from "react-native";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { SettingRow } from "~/components/SettingRow";
import { createStyles } from "~/components/styles";
import { signInToCloud } from "~/features/backup/signInToCloud";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

/** The two ways to bring a wallet along: its phrase, or its backup in the cloud. */
export default function SelectMethodImportScreen() {
  const { t } = useTranslation();
  // The next screen asks for the list of backups as soon as it mounts, so the sign-in has to be
  // over before navigating. If it throws, the navigation is not reached and the user stays on this
  // screen.
  const openBackups = async () => {
    await signInToCloud();
    NavigationService.navigate(Screen_Name.ImportCloud);
  };
  return (
    <Page title={t("selectMethodImport.title")}>
      <Image source={AppImages.start} style={styles.picture} />
      <View style={styles.rows}>
        <SettingRow
          icon="edit_note-round"
          label={t("selectMethodImport.labelPrivatekey")}
          caption={t("selectMethodImport.desPrivatekey")}
          onPress={() => NavigationService.navigate(Screen_Name.ImportWallet)}
        />
        <SettingRow
          icon="cloud_download-outlined"
          label={t("selectMethodImport.labelCloudBackup")}
          caption={t("selectMethodImport.desCloudBackup")}
          onPress={openBackups}
        />
      </View>
    </Page>
  );
}

const styles = createStyles({
  picture: { width: 200, height: 200, alignSelf: "center", marginVertical: 24 },
  rows: { gap: 12 },
});
