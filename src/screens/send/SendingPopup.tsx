import { type Ref, useEffect } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { AppIcon } from "~/components/icons/AppIcon";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useBlurScreen } from "~/components/useBlurScreen";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

/** How a payment stands. One that has gone through needs no word: its screen moves on. */
export type TransactionPopupStatus = "start" | "progress" | "error";

type NewStatusTransactionPopupProps = {
  ref?: Ref<SheetHandle>;
  status: TransactionPopupStatus;
  /** Why it failed: a translation key and its values. */
  error?: { message?: string; params?: Record<string, string | number> };
  /** The person has read that it failed. */
  onEffect?: () => void;
};

/** Says that a payment is on its way, or that it failed. Only the second can be closed. */
export function NewStatusTransactionPopup({ ref, status, error, onEffect }: NewStatusTransactionPopupProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { sheet, close } = useSheet(ref);
  useBlurScreen({ onAppStateChange: close });

  return (
    <Sheet ref={sheet} placement="center" locked={status !== "error"} onDismiss={onEffect}>
      <View style={[styles.card, status !== "start" && { backgroundColor: colors.mainBackground }]}>
        {status === "progress" && <Sending onLate={close} />}
        {status === "error" && (
          <>
            <TextVYN typo="title" large role="alert">
              {t("sendTokenScreen.popupTitleFailed")}
            </TextVYN>
            <AppIcon name="error-round" size={32} color={colors.sematicRed} />
            <TextVYN textAlign="center">
              {error?.message ? t(error.message, error.params) : t("sendTokenScreen.descriptionFailed")}
            </TextVYN>
            <Button
              primary
              block
              small
              onClick={() => {
                close();
                onEffect?.();
              }}
            >
              {t("sendTokenScreen.done")}
            </Button>
          </>
        )}
      </View>
    </Sheet>
  );
}

const PATIENCE = 60_000;

function Sending({ onLate }: { onLate: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  useEffect(() => {
    const timer = setTimeout(onLate, PATIENCE);
    return () => clearTimeout(timer);
  }, [onLate]);

  return (
    <>
      <TextVYN bold role="status">
        {t("sendTokenScreen.sendingPopupTitle")}
      </TextVYN>
      <AppIcon name="send_round" size={32} color={colors.sematicGreen} />
      <TextVYN textAlign="center">{t("sendTokenScreen.sendingPopupDescription")}</TextVYN>
    </>
  );
}

const styles = createStyles({
  card: {
    width: "80%",
    maxWidth: 300,
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    borderRadius: 16,
    padding: 24,
  },
});
