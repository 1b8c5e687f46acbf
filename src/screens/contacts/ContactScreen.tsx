import { useRef, useState } from "react";
import { Image, Pressable, SectionList, View } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, RowContainer, SSafeAreaView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { SearchInputProps } from "~/components/SearchInput";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { RootState } from "~/store/types";
import { listContactsSectionSelector, listContactsSelector } from "~/store/wallet/selectors";
import type { Contact } from "~/store/wallet/state";
import { ContactModalRef } from "./ContactModalRef";

/** The address book, under the first letters of its names. */
export default function ContactScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const [search, setSearch] = useState("");
  const hasContacts = useSelector(listContactsSelector).length > 0;
  const sections = useSelector((state: RootState) => listContactsSectionSelector(state, search));
  const addSheet = useRef<SheetHandle>(null);
  const add = () => addSheet.current?.showModal();

  return (
    <FlexContainer>
      <CommonHeader
        title={t("contactScreen.title")}
        right={
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t("contactScreen.labelAddContactButton")}
            hitSlop={12}
            onPress={add}
          >
            <AppIcon name="add-round" size={24} color={colors.text} />
          </Pressable>
        }
      />
      <SSafeAreaView>
        {hasContacts && (
          <View style={styles.search}>
            <SearchInputProps
              placeholder={t("contactScreen.placeHolderText")}
              value={search}
              onChangeText={setSearch}
            />
          </View>
        )}
        <SectionList
          sections={sections}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
          renderSectionHeader={({ section: { title } }) => (
            <RowContainer gap={12} paddingVertical={8} backgroundColor={colors.mainBackground}>
              <TextVYN sub semiBold>
                {title}
              </TextVYN>
              <View style={[styles.line, { backgroundColor: colors.seperator }]} />
            </RowContainer>
          )}
          renderItem={({ item }) => <ContactRow contact={item} />}
          ListEmptyComponent={
            <View style={styles.empty}>
              <Image source={AppImages.no_contact} style={styles.picture} resizeMode="contain" />
              <TextVYN sub textAlign="center">
                {t(`contactScreen.${search ? "messageDontFindContact" : "messageEmpyContact"}`)}
              </TextVYN>
              {!search && (
                <Button primary onClick={add}>
                  {t("contactScreen.labelAddContactButton")}
                </Button>
              )}
            </View>
          }
        />
      </SSafeAreaView>
      <ContactModalRef ref={addSheet} />
    </FlexContainer>
  );
}

function ContactRow({ contact }: { contact: Contact }) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => NavigationService.navigate(Screen_Name.EditContact, { data: contact })}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Image source={AppImages.man} style={styles.face} />
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1}>
          {contact.name}
        </TextVYN>
        <TextVYN typo="caption" sub>
          {`${t("contactScreen.addressLabel")}: ${formatDisplayAddress(contact.address)}`}
        </TextVYN>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  list: { flexGrow: 1, paddingHorizontal: 16, paddingBottom: 24 },
  line: { flex: 1, height: 1 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, paddingVertical: 8 },
  pressed: { opacity: 0.5 },
  face: { width: 44, height: 44, borderRadius: 22 },
  words: { flex: 1 },
  empty: { flex: 1, alignItems: "center", justifyContent: "center", gap: 24 },
  picture: { width: 200, height: 160 },
});
