import type { ReactElement } from "react";
import { SectionList, View } from "react-native";
import { RowContainer } from "~/components/containers";
import { COLUMN, createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { cutOf } from "~/core/nameRules";
import { WalletAvatar } from "~/features/avatars/WalletAvatar";
import { useTranslation } from "~/i18n";
import type { ContactEntry, ContactSection } from "~/store/wallet/selectors";

type ContactListProps = {
  sections: ContactSection[];
  onPress: (contact: ContactEntry) => void;
  /** Shown in place of a list without entries. */
  empty: ReactElement;
};

/** People, and perhaps one's own wallets, under the first letters of their names. */
export function ContactList({ sections, onPress, empty }: ContactListProps) {
  const colors = useColors();
  return (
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
      renderItem={({ item }) => <ContactRow contact={item} onPress={() => onPress(item)} />}
      ListEmptyComponent={empty}
    />
  );
}

function ContactRow({ contact, onPress }: { contact: ContactEntry; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Touchable onPress={onPress} style={styles.row}>
      <WalletAvatar address={contact.avatarAddress ?? contact.address} size={42} />
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1} ellipsizeMode={cutOf(contact.name)}>
          {contact.name}
        </TextVYN>
        <TextVYN typo="caption" sub>
          {`${t("contactScreen.addressLabel")}: ${formatDisplayAddress(contact.address)}`}
        </TextVYN>
      </View>
    </Touchable>
  );
}

const styles = createStyles({
  list: { ...COLUMN, flexGrow: 1, paddingHorizontal: 16, paddingBottom: 24 },
  line: { flex: 1, height: 1 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, paddingVertical: 8 },
  words: { flex: 1 },
});
