/*
 * Shows a sheet with a text field and sends what was typed through sendFeedback. The caller opens
 * it by ref, and the text lives in this component's state, outside the sheet's content. A toast
 * tells the outcome either way, but only success empties the field and closes the sheet.
 */
import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { showToast } from "~/components/toast/showToast";
import { useTranslation } from "~/i18n";
import { sendFeedback } from "~/services/crashLog";

/** Takes what a user has to say about the app to those who build it. What was typed stays until it is sent. */
export function FeedbackSheet({ ref }: { ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  const [text, setText] = useState("");
  // Disables the button while a message is on its way, so a second press cannot send it twice.
  const [sending, setSending] = useState(false);

  const send = async () => {
    setSending(true);
    // The button is off for text that is only spaces, so the trimmed message is never empty here.
    const isSent = await sendFeedback(text.trim());
    setSending(false);
    showToast({ text2: t(`settingScreen.${isSent ? "feedbackSent" : "feedbackNotSent"}`) });
    // After a failure the sheet stays open with its text, ready for another try.
    if (!isSent) return;
    setText("");
    close();
  };

  return (
    <Sheet ref={sheet} label={t("settingScreen.feedbackTitle")}>
      <View style={styles.sheet}>
        <SheetTitle>{t("settingScreen.feedbackTitle")}</SheetTitle>
        <TextField
          noFlex
          multiline
          numberOfLines={5}
          maxLength={2000}
          value={text}
          onChangeText={setText}
          placeholder={t("settingScreen.feedbackPlaceholder")}
        />
        <TextVYN typo="caption" sub>
          {t("settingScreen.feedbackWarning")}
        </TextVYN>
        <Button primary block disabled={!text.trim() || sending} loading={sending} onClick={send}>
          {t("settingScreen.feedbackSend")}
        </Button>
      </View>
    </Sheet>
  );
}

const styles = createStyles({ sheet: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 16 } });
