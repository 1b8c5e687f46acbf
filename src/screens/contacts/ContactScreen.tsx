/*
 * Shows the saved contacts in sections, narrowed by a search text that lives here and is passed to
 * the selector. Pressing a contact opens the edit screen with its data, while the header button
 * opens the sheet for a new one. Because the list reads the store, a contact added in the sheet
 * appears without any message between the two.
 */
import { useRef, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { SearchInputProps } from "~/components/SearchInput";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { COLUMN, createStyles, MARGIN } from "~/components/styles";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { ContactList } from "~/features/contacts/ContactList";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { RootState } from "~/store/types";
import { listContactsSectionSelector, listContactsSelector } from "~/store/wallet/selectors";
import { ContactModalRef } from "./AddContact";

/** The address book, under the first letters of its names. */
export default function ContactScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const [search, setSearch] = useState("");
  // Counts all contacts, whatever the search. With 5 contacts and a search that matches none, the
  // search field stays and the message says that nothing was found. With no contacts at all the
  // field is hidden and the empty state offers the button to add one. Counting the sections
  // instead would take the field away in the middle of typing.
  const hasContacts = useSelector(listContactsSelector).length > 0;
  // The search text is the selector's second argument, so each change of it selects the sections
  // anew.
  const sections = useSelector((state: RootState) => listContactsSectionSelector(state, search));
  const addSheet = useRef<SheetHandle>(null);
  // Shared by the header button and the empty state.
  const add = () => addSheet.current?.showModal();

  // The sheet stays mounted beside the list, opened only through its ref. Mounting it on demand
  // would lose the half-typed contact that it keeps in its own state.
  return (
    <Page
      fills
      title={t("contactScreen.title")}
      right={
        <Touchable aria-label={t("contactScreen.labelAddContactButton")} small onPress={add}>
          <AppIcon name="add-round" size={24} color={colors.text} />
        </Touchable>
      }
    >
      {hasContacts && (
        <View style={styles.search}>
          <SearchInputProps placeholder={t("contactScreen.placeHolderText")} value={search} onChangeText={setSearch} />
        </View>
      )}
      <ContactList
        sections={sections}
        onPress={(data) => NavigationService.navigate(Screen_Name.EditContact, { data })}
        empty={
          <EmptyState
            picture={AppImages.no_contact}
            action={hasContacts ? undefined : { label: t("contactScreen.labelAddContactButton"), onPress: add }}
          >
            {t(`contactScreen.${hasContacts ? "messageDontFindContact" : "messageEmpyContact"}`)}
          </EmptyState>
        }
      />
      <ContactModalRef ref={addSheet} />
    </Page>
  );
}

const styles = createStyles({ search: { ...COLUMN, paddingHorizontal: MARGIN, paddingTop: 8, paddingBottom: 8 } });
