/*
 * Restores a wallet from a cloud backup in two steps: the list of backups shows until a file is
 * chosen, then the password step takes its place. That step reads the backup with the password,
 * turns down a wallet already on the device, rebuilds the wallet, stores its keys and only then
 * passes it to useTakeIn. The order matters, because a wallet added before its keys were stored
 * could be listed without them. Failures that throw end in one catch, which tells a storage
 * problem from a failed restore.
 */
import { useEffect, useState } from "react";
import { ActivityIndicator, Image, View } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useOnePress } from "~/components/useOnePress";
import { listBackups, readBackup } from "~/features/backup/cloudBackups";
import { PasswordField } from "~/features/backup/PasswordField";
import { breaksRule } from "~/features/backup/passwordRule";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { warnUnsaved } from "~/features/wallets/storageWarnings";
import { useTranslation } from "~/i18n";
import { takeFromBackup } from "~/keys/backup";
import { canNote, storeKeys } from "~/keys/keyJournal";
import { readState } from "~/store/access";
import { useTakeIn } from "./useTakeIn";
import { warnOfDuplicate } from "./warnOfDuplicate";

/** Brings a wallet back from its owner's cloud: first the backup, then its password. */
function ImportCloudWalletScreen() {
  // The file is both the choice and the step. Nothing sets it back to undefined, so the list does
  // not return while this component stays mounted.
  const [file, setFile] = useState<string>();
  return file ? <PasswordStep file={file} /> : <BackupStep onChoose={setFile} />;
}

export default emptyBehindLock(ImportCloudWalletScreen);

function BackupStep({ onChoose }: { onChoose: (file: string) => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  // Undefined means still loading and shows the spinner. An empty array means there are no backups
  // and shows the picture.
  const [files, setFiles] = useState<string[]>();
  useEffect(() => {
    listBackups().then(setFiles);
  }, []);

  // The five characters of ".json" are cut off, so "main.json" reads "main". A name no longer than
  // that would come out empty and is shown whole instead.
  return (
    <Page title={t("importCloudScreen.headerTitleChooseWallet")}>
      <TextVYN sub marginBottom={16}>
        {t("importCloudScreen.titleListWallet")}
      </TextVYN>
      {!files && <ActivityIndicator color={colors.primary} style={styles.spinner} />}
      {files?.map((file) => (
        <Touchable
          key={file}
          onPress={() => onChoose(file)}
          style={[styles.row, { backgroundColor: colors.setting_item_color }]}
        >
          <Image source={AppImages.man} style={styles.avatar} />
          <TextVYN typo="body" large flex={1} numberOfLines={2}>
            {file.slice(0, -".json".length) || file}
          </TextVYN>
          <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />
        </Touchable>
      ))}
      {files && (
        <View style={files.length ? undefined : styles.empty}>
          {!files.length && <Image source={AppImages.nobackup} style={styles.picture} />}
          <TextVYN typo="caption" sub textAlign="center" marginTop={16}>
            {t("importCloudScreen.footerListWallet")}
          </TextVYN>
        </View>
      )}
    </Page>
  );
}

function PasswordStep({ file }: { file: string }) {
  const { t } = useTranslation();
  const takeIn = useTakeIn();
  const [password, setPassword] = useState("");

  // Gives false for a duplicate, for anything that throws, and when takeIn finds no place for the
  // wallet.
  const restore = useOnePress(async () => {
    try {
      const content = await readBackup(file, password);
      // Checked before anything is derived or stored, so a duplicate leaves the stored keys as
      // they are.
      if (warnOfDuplicate(content.wallet.address)) return false;
      const { record, wallet } = await takeFromBackup(content, readState().config.network);
      // storeKeys reports failure through its result. Throwing sends that down the same path as a
      // backup that could not be read.
      if (!(await storeKeys(wallet.address, record))) throw new Error("The keys are not kept");
      // The await keeps a rejection of takeIn inside this try; a bare return would let it pass the
      // catch. The wallet comes from a backup, so it is marked as having one.
      return await takeIn({ ...wallet, doneSafeWordPharse: true, isBackupCloud: true }, { isInUse: true });
    } catch {
      // When the key journal cannot be written, the storage warning is shown, since another
      // password would not help. Otherwise the restore error appears, and its button empties the
      // field for a new try.
      if (!(await canNote())) warnUnsaved();
      else
        showVYNAlert(
          "error",
          t("importCloudScreen.restore"),
          t("importCloudScreen.restoreWalletDesError"),
          t("importCloudScreen.done"),
          () => setPassword(""),
        );
      return false;
    }
  });

  // The button stays disabled for an empty password and for one that breaks the rule, so neither
  // reaches readBackup.
  return (
    <Page
      title={t("importCloudScreen.headerPassword")}
      waiting={restore.isBusy}
      footer={
        <Button primary block disabled={!password || breaksRule(password)} onClick={restore.press}>
          {t("importCloudScreen.buttonImport")}
        </Button>
      }
    >
      <TextVYN sub marginBottom={24}>
        {t("importCloudScreen.labelPassword")}
      </TextVYN>
      <PasswordField value={password} onChangeText={setPassword} />
    </Page>
  );
}

/**
 * The avatar's radius is half its side of 42, which makes it a circle.
 */
const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 66,
    marginBottom: 12,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: 16,
  },
  avatar: { width: 42, height: 42, borderRadius: 21 },
  spinner: { marginTop: 48 },
  empty: { flex: 1, alignItems: "center", justifyContent: "center", paddingBottom: 80 },
  picture: { width: 150, height: 150 },
});
