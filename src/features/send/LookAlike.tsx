import { View } from "react-native";
import { Caution } from "~/components/Caution";
import { createStyles } from "~/components/styles";
import { useTranslation } from "~/i18n";

/** Warns of an address that looks like a known one. */
export function LookAlike({ of }: { of?: string }) {
  const { t } = useTranslation();
  return of ? (
    <View style={styles.space}>
      <Caution>{t("sendTokenScreen.lookAlike", { address: of })}</Caution>
    </View>
  ) : undefined;
}

const styles = createStyles({ space: { paddingVertical: 12 } });
