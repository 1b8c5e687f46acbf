/*
 * Holds a sheet with a name and an address, checks them against the rules and the saved contacts,
 * and adds the new contact to the store. A fault raises an alert and leaves both the sheet and its
 * fields as they are. Only a successful addition closes the sheet and empties the fields.
 */
import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { showSystemAlert } from "~/components/sheets/systemDialogs";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { checkIsAddressMultichain2 } from "~/core/addresses";
import { create_UUID } from "~/core/ids";
import { LONGEST_NAME } from "~/core/nameRules";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { readState, staticDispatch } from "~/store/access";
import { addNewContact } from "~/store/wallet/actions";

/**
 * Gives the first fault as the last part of a `contactScreen` translation key, or undefined when
 * there is none. The order matters: an empty address gets its own message before the format check
 * could call it invalid. Expects both values already trimmed.
 */
function findFault(name: string, address: string) {
  if (!name) return "contactNameEmpty";
  if (!address) return "contactAddressEmpty";
  if (!checkIsAddressMultichain2(address)) return "addressInvalid";
  // Letter case is ignored, so 0xAB and 0xab count as the same address. The contacts are read at
  // the moment of the check, not at the last render.
  const isKnown = readState().wallet.contacts.some((known) => known.address.toLowerCase() === address.toLowerCase());
  return isKnown ? "addressExisted" : undefined;
}

/** Adds someone to the address book. What was typed outlasts a closing, until the contact is added. */
export function ContactModalRef({ ref }: { ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { sheet, close } = useSheet(ref);
  const [name, setName] = useState("");
  const [address, setAddress] = useState("");

  const add = () => {
    // Trimming comes before the check, so a name of nothing but spaces becomes empty and is
    // refused.
    const contact = { id: create_UUID(), name: name.trim(), address: address.trim() };
    const fault = findFault(contact.name, contact.address);
    if (fault)
      return showSystemAlert(t("contactScreen.alertTitle"), t(`contactScreen.${fault}`), [
        { text: t("contactScreen.okButton") },
      ]);

    // Reached only without a fault, so refused attempts are not counted as added contacts.
    mixpanelTrackEvent(MIXPANEL_EVENTS.NewContactAdded);
    staticDispatch(addNewContact(contact));
    close();
    setName("");
    setAddress("");
  };

  return (
    <Sheet ref={sheet} label={t("contactScreen.titleModalNewContact")} closesWithApp>
      <View style={styles.sheet}>
        <SheetTitle>{t("contactScreen.titleModalNewContact")}</SheetTitle>
        <TextField
          noFlex
          maxLength={LONGEST_NAME}
          value={name}
          onChangeText={setName}
          placeholder={t("contactScreen.nameContact")}
        />
        <TextField
          noFlex
          autoCapitalize="none"
          autoCorrect={false}
          value={address}
          onChangeText={setAddress}
          placeholder={t("contactScreen.nameAddress")}
        />
        <Button primary block onClick={add}>
          {t("contactScreen.buttonAdd")}
        </Button>
      </View>
    </Sheet>
  );
}

const styles = createStyles({ sheet: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 12 } });
