/*
 * Presents a form for feedback from anywhere in the app, without a component having to hold the
 * sheet. The typed text is kept twice: in state, which draws the field, and in a module variable,
 * which outlives the form. Closing and reopening therefore brings the text back, until a
 * successful send clears both.
 */
import { useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { present } from "~/components/sheets/present";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { showToast } from "~/components/toast/showToast";
import { translate, useTranslation } from "~/i18n";
import { sendFeedback } from "~/services/crashLog";

/** What was typed stays until it is sent. */
let draft = "";

/** Takes what a user has to say about the app to those who build it. */
export function showReportBug() {
  // Uses `translate` because this is a plain function, where the `useTranslation` hook cannot be
  // called.
  present((close) => <ReportForm close={close} />, { label: translate("settingScreen.feedbackTitle") });
}

function ReportForm({ close }: { close: () => void }) {
  const { t } = useTranslation();
  // The draft is read only when the form mounts; from then on `change` keeps the two together.
  const [text, setText] = useState(draft);
  const [sending, setSending] = useState(false);

  // Every edit must come through here. Calling setText alone would leave an old draft to reappear
  // at the next opening.
  const change = (typed: string) => {
    draft = typed;
    setText(typed);
  };
  const send = async () => {
    setSending(true);
    const isSent = await sendFeedback(text.trim());
    setSending(false);
    showToast({
      type: isSent ? "success" : "error",
      text2: t(`settingScreen.${isSent ? "feedbackSent" : "feedbackNotSent"}`),
    });
    // A failed send leaves both the form and the draft as they are.
    if (!isSent) return;
    // Clears the draft as well as the field, so the next opening starts empty.
    change("");
    close();
  };

  return (
    <View style={styles.sheet}>
      <SheetTitle>{t("settingScreen.feedbackTitle")}</SheetTitle>
      <TextField
        noFlex
        multiline
        numberOfLines={5}
        maxLength={2000}
        value={text}
        onChangeText={change}
        placeholder={t("settingScreen.feedbackPlaceholder")}
      />
      <TextVYN typo="caption" sub>
        {t("settingScreen.feedbackWarning")}
      </TextVYN>
      <Button primary block disabled={!text.trim() || sending} loading={sending} onClick={send}>
        {t("settingScreen.feedbackSend")}
      </Button>
    </View>
  );
}

const styles = createStyles({ sheet: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 16 } });
