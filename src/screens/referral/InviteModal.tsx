/*
 * Offers three ways to pass on an invitation: the system's share sheet, a card with the code to
 * copy, and a screen with the QR code. The rows of the bottom sheet lead to them, and both the
 * link and the code come from useInvitation. The card is a second sheet that stays mounted beside
 * the first and is opened through its ref. Wherever one surface gives way to another, a timer
 * leaves a pause between closing and opening.
 */
import { type Ref, useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { PopupCard } from "~/components/PopupCard";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetRow } from "~/components/sheets/SheetRow";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { useInvitation } from "~/features/referral/inviteLink";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { OS } from "~/platform/device/os";
import { share } from "~/platform/share";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";

/** The ways to invite a friend. */
export function InviteModal({ ref }: { ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  const { link } = useInvitation();
  // The card sits outside the first sheet, so closing that sheet does not take the card with it.
  const card = useRef<SheetHandle>(null);

  const shareLink = () => {
    // On Android the sheet is told to close before the share sheet opens; on other systems this
    // handler leaves it as it is.
    if (OS.IS_Android) close();
    setTimeout(async () => {
      // The system's sheet covers the app, which is no reason to lock it.
      setIgnoreBackgroundState(true);
      const end = await share.text(t("referralScreen.externalShareMessage", { link }));
      // Sharing may end in a copy to the clipboard, which the user could miss without a word;
      // other ends pass without a toast.
      if (end === "copied") showToast({ type: "success", text2: t("referralScreen.invitationCopied") });
    }, 100);
  };
  // Builds a press handler that closes the sheet and runs the next step after the given
  // milliseconds: 500 before the code card, 200 before the QR screen. The step is a function, so
  // the card's ref is read when the timer fires and not while rendering.
  const leaveFor = (pause: number, then: () => void) => () => {
    close();
    setTimeout(then, pause);
  };

  return (
    <>
      <Sheet ref={sheet} swipeBody closesWithApp label={t("referralScreen.inviteFriend")}>
        <View style={styles.body}>
          <SheetTitle>{t("referralScreen.inviteFriend")}</SheetTitle>
          <TextVYN sub textAlign="center" paddingBottom={8}>
            {t("referralScreen.toEncourage")}
          </TextVYN>
          <SheetRow icon="share-outlined" label={t("referralScreen.linkShare")} onPress={shareLink} />
          <SheetRow
            icon="promo_code"
            label={t("referralScreen.referralCode")}
            onPress={leaveFor(500, () => card.current?.showModal())}
          />
          <SheetRow
            icon="qr_code_scanner-round"
            label={t("referralScreen.qrCode")}
            onPress={leaveFor(200, () => NavigationService.navigate(Screen_Name.ReferralQR))}
          />
        </View>
      </Sheet>
      <ReferralCodeModal ref={card} />
    </>
  );
}

/** The code to read out or to copy. */
function ReferralCodeModal({ ref }: { ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const colors = useColors();
  const { sheet, close } = useSheet(ref);
  const { code } = useInvitation();
  const [isCopied, setIsCopied] = useState(false);
  useEffect(() => {
    // The third argument is handed to setIsCopied, so the check mark turns back into the copy icon
    // after a second. The cleanup stops the timer when the card unmounts. Copying again within
    // that second leaves the state true, so the effect does not start over and the first timer
    // still counts.
    const timer = isCopied && setTimeout(setIsCopied, 1000, false);
    return () => clearTimeout(timer || undefined);
  }, [isCopied]);

  // The check mark follows the result of the write, so it does not appear when the clipboard
  // reports false.
  const copy = async () => setIsCopied(await clipboard.write(code));
  return (
    <Sheet ref={sheet} placement="center" closesWithApp label={t("referralScreen.referralCode")}>
      <PopupCard>
        <Touchable aria-label={t("referralScreen.close")} onPress={close} style={styles.close}>
          <AppIcon name="close-round" size={24} color={colors.textSub} />
        </Touchable>
        <TextVYN typo="title" large>
          {t("referralScreen.referralCode")}
        </TextVYN>
        <Touchable aria-label={`${t("receiveTokenScreen.copy")} ${code}`} onPress={copy}>
          <RowContainer gap={12}>
            <TextVYN heading="h4" flexShrink={1}>
              {code}
            </TextVYN>
            <AppIcon
              name={isCopied ? "check_circle-round" : "content_copy-outlined"}
              size={24}
              color={isCopied ? colors.sematicGreen : colors.text}
            />
          </RowContainer>
        </Touchable>
      </PopupCard>
    </Sheet>
  );
}

const styles = createStyles({
  body: { paddingHorizontal: 8, paddingBottom: 16, gap: 4 },
  close: { position: "absolute", top: 6, right: 6, padding: 10 },
});
