import { useRef, useState } from "react";
import { Image, Pressable, View } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, SSafeAreaView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { SearchInputProps } from "~/components/SearchInput";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { RootState } from "~/store/types";
import { listContactsSectionSelector, listContactsSelector } from "~/store/wallet/selectors";
import { ContactList } from "./ContactList";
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
        <ContactList
          sections={sections}
          onPress={(data) => NavigationService.navigate(Screen_Name.EditContact, { data })}
          empty={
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

const styles = createStyles({
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  empty: { flex: 1, alignItems: "center", justifyContent: "center", gap: 24 },
  picture: { width: 200, height: 160 },
});
