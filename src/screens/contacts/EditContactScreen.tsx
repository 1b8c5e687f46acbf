/*
 * Lets the user change the name and address of a saved contact or delete the contact. The contact
 * comes in with the route and seeds two drafts, which the text fields write to; the store hears of
 * them only when saving passes both checks. Deleting takes a detour: the button opens the
 * confirmation sheet through a ref, and only its success callback removes the contact. Both ways
 * report an event, dispatch and then go back.
 */
import { useRoute } from "@react-navigation/native";
import { useRef, useState } from "react";
import { Button } from "~/components/Button";
import { NoFlexContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { TextField } from "~/components/TextField";
import { checkIsAddressMultichain2 } from "~/core/addresses";
import { LONGEST_NAME } from "~/core/nameRules";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { staticDispatch } from "~/store/access";
import { deleteContact, updateContact } from "~/store/wallet/actions";
import type { Contact } from "~/store/wallet/state";
import { ConfirmPopupRef } from "./TypedConfirmation";

export default function EditContactScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  // Without a contact there is nothing to edit, and the screen may not open.
  const { data: contact } = useRoute().params as { data: Contact };
  // The contact only seeds the drafts on the first render, so typing does not touch the stored
  // contact, and going back without saving drops the changes.
  const [name, setName] = useState(contact.name);
  const [address, setAddress] = useState(contact.address);
  const confirmation = useRef<SheetHandle>(null);

  // Serves the field as its validator and save as its gate, so both judge the trimmed text: "  "
  // counts as no name.
  const isNamed = () => name.trim() !== "";
  const isAddress = () => checkIsAddressMultichain2(address.trim());

  const save = () => {
    // An invalid draft leaves the screen open, with no event and nothing dispatched.
    if (!isNamed() || !isAddress()) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.ContactEdited);
    // The spread keeps the id and whatever else the contact carries; name and address are replaced
    // by the trimmed texts that were checked.
    staticDispatch(updateContact({ ...contact, name: name.trim(), address: address.trim() }));
    NavigationService.goBack();
  };

  const remove = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.ContactDeleted);
    staticDispatch(deleteContact(contact.id));
    NavigationService.goBack();
  };

  return (
    <Page
      title={t("contactScreen.title")}
      footer={
        <>
          <Button primary block onClick={save}>
            {t("editContactScreen.editButton")}
          </Button>
          <Button transparent block onClick={() => confirmation.current?.showModal()}>
            {t("editContactScreen.deleteLabel")}
          </Button>
        </>
      }
    >
      <NoFlexContainer alignItems="stretch" gap={8}>
        <TextField
          noFlex
          maxLength={LONGEST_NAME}
          title={t("editContactScreen.placeHolderNameContact")}
          placeholder={t("editContactScreen.placeHolderNameContact")}
          value={name}
          onChangeText={setName}
          onValidate={isNamed}
          errorMessage={t("editContactScreen.errorMessageValidateNameContact")}
        />
        <TextField
          noFlex
          title={t("editContactScreen.placeHolderAddress")}
          placeholder={t("editContactScreen.placeHolderAddress")}
          autoCapitalize="none"
          autoCorrect={false}
          value={address}
          onChangeText={setAddress}
          onValidate={isAddress}
          errorMessage={t("editContactScreen.errorMessageValidateAddressWallet")}
        />
      </NoFlexContainer>
      <ConfirmPopupRef ref={confirmation} keyword={t("contactScreen.confirmText")} onSuccess={remove} />
    </Page>
  );
}
