/*
 * Shows the receiver's field with a button for the scanner and one for the address book, and
 * offers pasting or scanning after a press on the field. Typed, pasted, scanned and chosen texts
 * all go through `take` to `onChange`; the value itself is kept by the parent. A press starts a
 * short timer for that offer, and opening the scanner or the address book cancels it, so that two
 * sheets do not compete.
 */
import { useCallback, useEffect, useRef } from "react";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { hideSheet, showSheet } from "~/components/sheets/showSheet";
import { showActionSheet } from "~/components/sheets/systemDialogs";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { parseAddressFromQR } from "~/core/paymentRequest";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { ChooseContactModalRef } from "../contacts/ChooseContact";
import { askPermission } from "../permissions/askPermission";
import { type ScanHandle, ScanModalRef } from "./ScanReceiver";
import type { NameFault } from "./useReceiver";

type ReceiverFieldProps = {
  chainId: number;
  value: string;
  onChange: (receiver: string) => void;
  error: boolean;
  /** Why the entered name has no address, where that is not its own fault. */
  nameFault?: NameFault;
  /** Takes the keyboard, too. Otherwise a press asks for another way. */
  editable?: boolean;
  /** Words of its own, for what is no payment. */
  texts?: { title: string; placeholder: string; invalid: string };
};

/** The receiver on any chain: pasted, scanned or from the address book. */
export function ReceiverField({
  chainId,
  value,
  onChange,
  error,
  nameFault,
  editable = false,
  texts,
}: ReceiverFieldProps) {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const scanner = useRef<ScanHandle>(null);
  const contacts = useRef<SheetHandle>(null);
  // The pending timer of the offer. It has to survive renders without causing one, hence a ref.
  const asking = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Keeps its identity across renders. Otherwise the effect below would clean up after a render
  // and cancel an offer that is still wanted.
  const stopAsking = useCallback(() => clearTimeout(asking.current), []);
  useHideModal();
  // Does nothing on mounting and hands over `stopAsking` as the cleanup, so no offer appears once
  // the field is gone.
  useEffect(() => stopAsking, [stopAsking]);

  // Trims first, since a copied address may bring spaces or a line break along.
  const take = (text: string) => onChange(parseAddressFromQR(text.trim()));
  // The choice of input methods is not shown once one was used.
  const onOpenScan = async () => {
    stopAsking();
    // The scanner expects the permission to be there already; after a refusal it stays shut.
    if (await askPermission("camera")) scanner.current?.open();
  };
  // An empty clipboard leaves the value as it is, but the sheet is hidden either way.
  const paste = async () => {
    const text = await clipboard.read();
    if (text) take(text);
    hideSheet("action-send-sheet");
  };

  // Android gets the app's own sheet, which stays until a handler hides it by its name. Other
  // systems get an action sheet with the same two ways and a cancel entry.
  const askForWay = () => {
    if (OS.IS_Android)
      return showSheet("action-send-sheet", {
        onPaste: paste,
        onScan() {
          hideSheet("action-send-sheet");
          // The sheet gets half a second to go away before the permission dialog or the scanner
          // comes up.
          setTimeout(onOpenScan, 500);
        },
      });
    showActionSheet({
      options: [
        { label: t("sendTokenScreen.cancel") },
        { label: t("sendTokenScreen.pasteLabel"), onPress: paste },
        { label: t("sendTokenScreen.scanLabel"), onPress: onOpenScan },
      ],
    });
  };

  return (
    <>
      <TextField
        noFlex
        editable={editable}
        onChangeText={take}
        autoCapitalize="none"
        autoCorrect={false}
        title={texts?.title ?? t("sendTokenScreen.receiveWallet")}
        placeholder={texts?.placeholder ?? t("sendTokenScreen.placeHolderReceive")}
        value={value}
        onPressIn={() => {
          // A press empties the field at once, before another way is chosen; cancelling the offer
          // does not bring the old text back.
          onChange("");
          stopAsking();
          // The previous timer is stopped first, so quick presses lead to one offer, 300 ms after
          // the last. Within that time a button can still cancel it.
          asking.current = setTimeout(askForWay, 300);
        }}
        error={error}
        errorMessage={
          nameFault
            ? t(`sendTokenScreen.${nameFault}`, { name: value })
            : (texts?.invalid ?? t(`sendTokenScreen.${value ? "addressErrorFormatMessage" : "addressErrorMessage"}`))
        }
        rightComponent={
          <RowContainer>
            <FieldButton icon="qr_code_scanner-round" label={t("sendTokenScreen.scanLabel")} onPress={onOpenScan} />
            <FieldButton
              icon="account_box-outlined"
              label={t("settingScreen.contact")}
              onPress={() => {
                // Without this, an offer that is still pending would open over the address book.
                stopAsking();
                contacts.current?.showModal();
              }}
            />
          </RowContainer>
        }
      />
      <ScanModalRef ref={scanner} onSuccess={take} />
      <ChooseContactModalRef
        ref={contacts}
        chainId={chainId}
        onChooseContact={({ address }) => {
          mixpanelTrackEvent(MIXPANEL_EVENTS.SendAssetContactChosen);
          take(address);
        }}
      />
    </>
  );
}

/**
 * The icon has no text, so the label is what a screen reader announces.
 */
function FieldButton({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) {
  const colors = useColors();
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.button}>
      <AppIcon name={icon} size={24} color={colors.text} />
    </Touchable>
  );
}

const styles = createStyles({
  button: { width: 44, height: 44, alignItems: "center", justifyContent: "center" },
});
