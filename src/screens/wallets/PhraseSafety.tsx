import dayjs from "dayjs";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { Pressable, View } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { AppIcon } from "~/components/icons/AppIcon";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { sleeper } from "~/core/async";
import { signInToCloud } from "~/features/backup/signInToCloud";
import { useTranslation } from "~/i18n";
import { cloud } from "~/platform/cloud";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { isPhraseHidden } from "~/store/wallet/safety";
import type { WalletInfo } from "~/store/wallet/state";
import { ChooseTimeModalRef } from "./ChooseTimeModalRef";
import { changeWallet } from "./openedWallet";

type PhraseSafetyProps = {
  wallet: WalletInfo;
  /** Runs the action once the owner has proven to be there. */
  onProtected: (action: () => void, isHarmless?: boolean) => void;
};

/** What can be done for the wallet's recovery phrase: back it up, look at it, or lock it away for a while. */
export function PhraseSafety({ wallet, onProtected }: PhraseSafetyProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const periodSheet = useRef<SheetHandle>(null);
  const hasCloud = useHasCloud();
  const isHidden = isPhraseHidden(wallet);
  const open = (route: string, mode?: "SHOW") =>
    NavigationService.navigate(route, { data: { walletSelected: wallet, mode } });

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
      await signInToCloud();
      open(Screen_Name.BackupCloud);
    });

  const hide = (days: number) => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingHideSeedPhrase, { value: days });
    const timeEnableShowKey = dayjs().add(days, "day").startOf("second").valueOf();
    changeWallet(wallet.address, { dayLock: days, timeEnableShowKey });
  };
  const confirmHiding = async (days: number) => {
    periodSheet.current?.closeModal();
    await sleeper(200);
    showVYNAlert(
      "warning",
      t("editAndSecureWalletScreen.alertQuestionTitle"),
      t("editAndSecureWalletScreen.alertMessageQuestion", { s1: days }),
      t("editAndSecureWalletScreen.alertOKLabel"),
      () => hide(days),
      t("editAndSecureWalletScreen.alertCancelLabel"),
    );
  };

  return (
    <View style={styles.rows}>
      {!wallet.doneSafeWordPharse && (
        <Row
          label={t("editAndSecureWalletScreen.backupMessage")}
          borderColor={colors.sematicRed}
          icon={<AppIcon name="error-round" size={24} color={colors.sematicRed} />}
          onPress={backUp}
        />
      )}
      {hasCloud && !(wallet.doneSafeWordPharse && wallet.isBackupCloud) && (
        <Row
          label={OS.IS_Android ? "Google Drive" : "Icloud"}
          icon={<AppIcon name="cloud_download-outlined" size={24} color={colors.text} />}
          onPress={copyToCloud}
        />
      )}
      {wallet.doneSafeWordPharse && !isHidden && (
        <>
          <Row
            label={t("editAndSecureWalletScreen.hideMessage")}
            borderColor={colors.semanticYellow}
            icon={<AppIcon name="error-round" size={24} color={colors.semanticYellow} />}
            onPress={() => onProtected(() => periodSheet.current?.showModal(), true)}
          />
          <TextVYN typo="body" small sub marginTop={8}>
            {t("editAndSecureWalletScreen.memoHideMessage")}
          </TextVYN>
          <Row label={t("editAndSecureWalletScreen.showSeedPharseLabel")} onPress={show} />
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
  const [hasCloud, setHasCloud] = useState(OS.IS_Android);
  useEffect(() => {
    if (!OS.IS_Android) cloud.signIn().then(setHasCloud);
  }, []);
  return hasCloud;
}

type RowProps = { label: string; icon?: ReactNode; borderColor?: string; onPress: () => void };

function Row({ label, icon, borderColor = "transparent", onPress }: RowProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.setting_item_color, borderColor },
        pressed && styles.pressed,
      ]}
    >
      {icon}
      <TextVYN typo="body" large flex={1}>
        {label}
      </TextVYN>
      <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />
    </Pressable>
  );
}

const styles = createStyles({
  rows: { gap: 12 },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 56,
    borderRadius: 16,
    borderWidth: 1,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  hidden: { gap: 4, padding: 16, borderRadius: 16 },
  pressed: { opacity: 0.5 },
});
