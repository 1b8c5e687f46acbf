/*
 * Shows a title and two rows, each of which passes its press on to the matching callback in the
 * payload; pasting, scanning and closing are left to those callbacks.
 */
import { View } from "react-native";
import { useTranslation } from "~/i18n";
import { createStyles } from "../styles";
import { TextVYN } from "../TextVYN";
import { SheetRow } from "./SheetRow";

/**
 * Both callbacks may be left out, and so may the whole payload: the rows still show, but a press
 * on one without a callback does nothing.
 */
export type SendHelperPayload = { onPaste?: () => void; onScan?: () => void };

/** The two ways to fill in a receiver. It stays open until the chosen way closes it. */
export function ActionSheetSendHelper({ payload }: { payload?: SendHelperPayload }) {
  const { t } = useTranslation();
  return (
    <View style={styles.body}>
      <TextVYN heading="h5" paddingHorizontal={8} paddingTop={8} paddingBottom={16}>
        {t("sendTokenScreen.titleSheet")}
      </TextVYN>
      <SheetRow
        icon="content_copy-filled"
        label={t("sendTokenScreen.pasteLabel")}
        onPress={() => payload?.onPaste?.()}
      />
      <SheetRow
        icon="qr_code_scanner-round"
        label={t("sendTokenScreen.scanLabel")}
        onPress={() => payload?.onScan?.()}
      />
    </View>
  );
}

const styles = createStyles({ body: { paddingHorizontal: 8, paddingVertical: 12 } });
