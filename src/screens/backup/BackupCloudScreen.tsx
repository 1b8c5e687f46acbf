/*
 * Leads through two steps within one component and writes the backup under the file name made from
 * the first. The files already in the cloud are listed once on opening, and a name that would meet
 * one of them cannot be confirmed. If the write still finds the name taken, the flow falls back to
 * the first step; any other outcome ends in an alert whose button goes back. A success also marks
 * the wallet as backed up.
 */
import { useEffect, useState } from "react";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { Caution } from "~/components/Caution";
import { ClearButton } from "~/components/ClearButton";
import { Page } from "~/components/Page";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { useOnePress } from "~/components/useOnePress";
import { useRouteData } from "~/components/useRouteData";
import { LONGEST_NAME } from "~/core/nameRules";
import { fileOf, listBackups, writeBackup } from "~/features/backup/cloudBackups";
import { PasswordField } from "~/features/backup/PasswordField";
import { isBackupPassword } from "~/features/backup/passwordRule";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { changeWallet, useLiveWallet } from "~/features/wallets/changeWallet";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import type { WalletInfo } from "~/store/wallet/state";

/** Puts an encrypted copy of a wallet into its owner's cloud: first a name, then a password. */
function BackupCloudScreen() {
  const { t } = useTranslation();
  const wallet = useLiveWallet(useRouteData<{ walletSelected?: WalletInfo }>().walletSelected);
  // Both texts are kept beside the step in the same component, so a return to the name after a
  // clash loses neither of them.
  const [step, setStep] = useState<"name" | "password">("name");
  const [files, setFiles] = useState<string[]>([]);
  // The wallet's own name is the first suggestion. useState reads it on the first render only, so
  // a later change to the wallet does not overwrite what the user typed.
  const [name, setName] = useState(wallet?.name ?? "");
  const [password, setPassword] = useState("");

  useEffect(() => {
    // Until the list arrives, files is empty and no name counts as taken. The answer "taken" from
    // writeBackup covers that gap, as well as a file added since.
    listBackups().then(setFiles);
  }, []);

  // The comparison is between file names, not typed names, so two names that fileOf turns into the
  // same file count as a clash.
  const file = fileOf(name);
  const isTaken = files.includes(file);
  // Such a name would lead into another folder.
  const hasSlash = /[/\\]/.test(name);

  const save = useOnePress(async () => {
    // Without a wallet nothing is written, and the user gets the same alert as after a write that
    // failed.
    const answer = wallet ? await writeBackup(file, password, wallet) : "failed";
    if (answer === "taken") {
      // The name was not in the list, or this step could not have been reached. Adding it makes
      // isTaken true, so the first step opens with its error and a disabled button until the name
      // is changed.
      setFiles([...files, file]);
      setStep("name");
      return false;
    }
    // "done" already implies a wallet, since the answer is "failed" without one; the second test
    // only lets TypeScript know it. The flags are set before the alert, so they do not depend on
    // its button being pressed.
    if (answer === "done" && wallet) changeWallet(wallet.address, { doneSafeWordPharse: true, isBackupCloud: true });
    showVYNAlert(
      answer === "done" ? "success" : "error",
      t("backupCloudScreen.backupTitlePopup"),
      t(`backupCloudScreen.descriptionBackupPopup${answer === "done" ? "Success" : "Error"}`),
      t("backupCloudScreen.buttonDone"),
      NavigationService.goBack,
    );
    return false;
  });

  // This step is left only with a name that is neither taken nor has a slash. If both are wrong at
  // once, the message speaks of the slash.
  if (step === "name") {
    return (
      <Page
        title={t("backupCloudScreen.headerLabelName")}
        footer={
          <>
            <Caution>{t("backupCloudScreen.warnSetName", { platform: OS.CloudName })}</Caution>
            <Button primary block disabled={isTaken || hasSlash} onClick={() => setStep("password")}>
              {t("backupCloudScreen.buttonDone")}
            </Button>
          </>
        }
      >
        <TextVYN sub marginBottom={24}>
          {t("backupCloudScreen.capSetname")}
        </TextVYN>
        <TextField
          noFlex
          value={name}
          onChangeText={setName}
          maxLength={LONGEST_NAME}
          title={t("editAndSecureWalletScreen.placeHolderNameWallet")}
          placeholder={t("editAndSecureWalletScreen.placeHolderNameWallet")}
          error={isTaken || hasSlash}
          errorMessage={t(
            hasSlash
              ? "backupCloudScreen.errorMessageNameCharacters"
              : "backupCloudScreen.errorMessageValidateNameWallet",
          )}
          rightComponent={name !== "" && <ClearButton onPress={() => setName("")} />}
        />
      </Page>
    );
  }

  // The button stays disabled until isBackupPassword accepts the text, so save does not start with
  // a password which that check refuses.
  return (
    <Page
      title={t("backupCloudScreen.headerLabelPassword")}
      waiting={save.isBusy}
      footer={
        <>
          <Caution>{t("backupCloudScreen.warnSetPassword")}</Caution>
          <Button primary block disabled={!isBackupPassword(password)} onClick={save.press}>
            {t("backupCloudScreen.buttonSetPassword")}
          </Button>
        </>
      }
    >
      <TextVYN sub marginBottom={24}>
        {`${t("backupCloudScreen.capSetpassword")} ${OS.CloudName}.`}
      </TextVYN>
      <PasswordField value={password} onChangeText={setPassword} />
    </Page>
  );
}

export default emptyBehindLock(BackupCloudScreen);
