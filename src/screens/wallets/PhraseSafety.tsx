/*
 * Draws the rows for a wallet's recovery phrase according to its backup and lock state, and runs
 * the action behind each. Backing up, viewing, copying to the cloud and opening the period sheet
 * go through onProtected, so they start only after the owner's proof. Locking takes further steps:
 * a period from the sheet, then an alert, and only its confirmation writes to the wallet.
 */
import dayjs from "dayjs";
import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { SettingRow } from "~/components/SettingRow";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { sleeper } from "~/core/async";
import { signInToCloud } from "~/features/backup/signInToCloud";
import { changeWallet } from "~/features/wallets/changeWallet";
import { useTranslation } from "~/i18n";
import { cloud } from "~/platform/cloud";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { isPhraseHidden } from "~/store/wallet/safety";
import type { WalletInfo } from "~/store/wallet/state";
import { ChooseTimeModalRef } from "./PhraseLockTime";

type PhraseSafetyProps = {
  wallet: WalletInfo;
  /** Runs the action once the owner has proven to be there. */
  onProtected: (action: () => void) => void;
};

/** What can be done for the wallet's recovery phrase: back it up, look at it, or lock it away for a while. */
export function PhraseSafety({ wallet, onProtected }: PhraseSafetyProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const periodSheet = useRef<SheetHandle>(null);
  const hasCloud = useHasCloud();
  // Worked out on each render. It matters below only together with doneSafeWordPharse: a phrase
  // not yet backed up keeps its backup row.
  const isHidden = isPhraseHidden(wallet);
  // Both phrase screens and the cloud screen get the wallet under the same key. Only show passes a
  // mode; for the others it is undefined.
  const open = (route: string, mode?: "SHOW") =>
    NavigationService.navigate(route, { data: { walletSelected: wallet, mode } });

  // The event is sent before the proof, so it counts taps, including those where the proof is then
  // not given. The same holds for show.
  const backUp = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingBackupSeedPhraseClicked);
    onProtected(() => open(Screen_Name.SecurityWallet));
  };
  const show = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingShowSeedPhraseClicked);
    onProtected(() => open(Screen_Name.BackupWallet, "SHOW"));
  };
  // A copy in the cloud is as good as the phrase itself, so it takes the same proof.
  const copyToCloud = () =>
    onProtected(async () => {
      // The cloud screen opens only after signing in has succeeded; a rejection here leaves open
      // unreached.
      await signInToCloud();
      open(Screen_Name.BackupCloud);
    });

  // Adds whole days to the present moment and drops the milliseconds: 7 days chosen on a Monday at
  // 14:30:25.400 end the next Monday at 14:30:25.000. Both fields are saved, since the notice
  // below shows dayLock as the length and timeEnableShowKey as the moment of unlocking.
  const hide = (days: number) => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingHideSeedPhrase, { value: days });
    const timeEnableShowKey = dayjs().add(days, "day").startOf("second").valueOf();
    changeWallet(wallet.address, { dayLock: days, timeEnableShowKey });
  };
  // The sheet does not close itself, so this does it first. The alert follows 200 ms later instead
  // of coming up in the same moment as the closing.
  const confirmHiding = async (days: number) => {
    periodSheet.current?.closeModal();
    await sleeper(200);
    // hide is tied to the OK button alone. The cancel button gets a label but no action, so
    // nothing is saved and the phrase stays available.
    showVYNAlert(
      "warning",
      t("editAndSecureWalletScreen.alertQuestionTitle"),
      t("editAndSecureWalletScreen.alertMessageQuestion", { s1: days }),
      t("editAndSecureWalletScreen.alertOKLabel"),
      () => hide(days),
      t("editAndSecureWalletScreen.alertCancelLabel"),
    );
  };

  // Without doneSafeWordPharse the red backup row shows; with it, either the lock and view rows or
  // the notice with the unlock date. The cloud row is decided separately: where there is a cloud,
  // it goes away only when both doneSafeWordPharse and isBackupCloud are set.
  return (
    <View style={styles.rows}>
      {!wallet.doneSafeWordPharse && (
        <SettingRow
          icon="error-round"
          alarm={colors.sematicRed}
          label={t("editAndSecureWalletScreen.backupMessage")}
          onPress={backUp}
        />
      )}
      {hasCloud && !(wallet.doneSafeWordPharse && wallet.isBackupCloud) && (
        <SettingRow
          icon="cloud_download-outlined"
          label={OS.IS_Android ? "Google Drive" : "Icloud"}
          onPress={copyToCloud}
        />
      )}
      {wallet.doneSafeWordPharse && !isHidden && (
        <>
          <SettingRow
            icon="error-round"
            alarm={colors.semanticYellow}
            label={t("editAndSecureWalletScreen.hideMessage")}
            onPress={() => onProtected(() => periodSheet.current?.showModal())}
          />
          <TextVYN typo="body" small sub marginTop={8}>
            {t("editAndSecureWalletScreen.memoHideMessage")}
          </TextVYN>
          <SettingRow label={t("editAndSecureWalletScreen.showSeedPharseLabel")} onPress={show} />
        </>
      )}
      {wallet.doneSafeWordPharse && isHidden && (
        <View style={[styles.hidden, { backgroundColor: colors.semanticLightYellow }]}>
          <TextVYN semiBold color={colors.textBlack}>
            {t("editAndSecureWalletScreen.hidedWalletInTimeMessage", { s1: wallet.dayLock ?? 0 })}
          </TextVYN>
          <TextVYN typo="body" small color={colors.textBlack}>
            {`${t("editAndSecureWalletScreen.dateUnlock")}: ${dayjs(wallet.timeEnableShowKey).format("DD-MM-YYYY HH:mm")}`}
          </TextVYN>
        </View>
      )}
      <ChooseTimeModalRef ref={periodSheet} onChooseTime={confirmHiding} />
    </View>
  );
}

/** Android signs in when it comes to that; an iPhone without cloud documents is not offered any. */
function useHasCloud() {
  // On Android this is true from the first render. Elsewhere it starts as false, so the cloud row
  // is absent until the answer arrives.
  const [hasCloud, setHasCloud] = useState(OS.IS_Android);
  useEffect(() => {
    // The empty dependency list makes this a single question per mount. The answer goes straight
    // into the state and decides whether the row appears.
    if (!OS.IS_Android) cloud.signIn().then(setHasCloud);
  }, []);
  return hasCloud;
}

const styles = createStyles({
  rows: { gap: 12 },
  hidden: { gap: 4, padding: 16, borderRadius: 16 },
});
