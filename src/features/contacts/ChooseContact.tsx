import type { Ref } from "react";
import { Image, View } from "react-native";
import { useSelector } from "react-redux";
import { AppImages } from "~/components/images/appImages";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useBlurScreen } from "~/components/useBlurScreen";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import type { RootState } from "~/store/types";
import { type ContactEntry, listContactsSectionSelector } from "~/store/wallet/selectors";
import { ContactList } from "./ContactList";

type ChooseContactModalRefProps = {
  ref?: Ref<SheetHandle>;
  /** One's own other wallets are offered with their addresses on this chain. */
  chainId?: number;
  onChooseContact: (contact: ContactEntry) => void;
};

/** Chooses a receiver from the address book and the user's other wallets. */
export function ChooseContactModalRef({ ref, chainId, onChooseContact }: ChooseContactModalRefProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  useBlurScreen({ onAppStateChange: close });

  return (
    <Sheet ref={sheet} label={t("settingScreen.contact")}>
      <View style={styles.body}>
        <SheetTitle>{t("settingScreen.contact")}</SheetTitle>
        <Entries
          chainId={chainId}
          onPress={(contact) => {
            onChooseContact(contact);
            close();
          }}
        />
      </View>
    </Sheet>
  );
}

function Entries({ chainId, onPress }: { chainId?: number; onPress: (contact: ContactEntry) => void }) {
  const { t } = useTranslation();
  const options = { includeListWallet: true, listWalletChainId: chainId };
  const sections = useSelector((state: RootState) => listContactsSectionSelector(state, "", options));
  return (
    <ContactList
      sections={sections}
      onPress={onPress}
      empty={
        <View style={styles.empty}>
          <Image source={AppImages.no_contact} style={styles.picture} resizeMode="contain" />
          <TextVYN sub textAlign="center">
            {t("contactScreen.messageEmpyContact")}
          </TextVYN>
        </View>
      }
    />
  );
}

const styles = createStyles({
  body: { minHeight: OS.Height * 0.46, maxHeight: OS.Height * 0.7 },
  empty: { flex: 1, alignItems: "center", justifyContent: "center", gap: 16 },
  picture: { width: 176, height: 143 },
});
