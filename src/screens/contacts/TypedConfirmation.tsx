/*
 * Asks the user to type a given keyword and runs a callback once it matches. The outer component
 * owns the sheet and decides what happens on success, while the inner one holds the typed text and
 * the error and compares on submit or on the button. A mismatch only shows the error and leaves
 * the sheet open for another try.
 */
import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { removeVietnameseTones } from "~/core/texts";
import { useTranslation } from "~/i18n";

type ConfirmPopupRefProps = { ref?: Ref<SheetHandle>; keyword: string; onSuccess: () => void };

/** Keyboards differ in where they put a Vietnamese tone: "xóa" is "xoá". */
const plain = (text: string) => removeVietnameseTones(text.trim());

/** Has a word typed before something that cannot be undone. */
export function ConfirmPopupRef({ ref, keyword, onSuccess }: ConfirmPopupRefProps) {
  const { sheet, close } = useSheet(ref);
  return (
    <Sheet ref={sheet} placement="center" label={keyword}>
      <Word
        keyword={keyword}
        onTyped={() => {
          // Closed first, because onSuccess may leave the screen that the sheet belongs to, as
          // deleting a contact does.
          close();
          onSuccess();
        }}
      />
    </Sheet>
  );
}

function Word({ keyword, onTyped }: { keyword: string; onTyped: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [text, setText] = useState("");
  const [isWrong, setIsWrong] = useState(false);
  // An edit takes the error away, so it speaks only of the text that was last checked.
  const type = (typed: string) => {
    setText(typed);
    setIsWrong(false);
  };
  // Both sides lose outer spaces and tones before they are compared, so "xoá " passes for the
  // keyword "xóa".
  const check = () => (plain(text) === plain(keyword) ? onTyped() : setIsWrong(true));

  return (
    <View style={[styles.card, { backgroundColor: colors.mainBackground }]}>
      <TextVYN typo="title" large textAlign="center">
        {keyword}
      </TextVYN>
      <TextVYN textAlign="center">{t("contactScreen.descriptionMessage", { s1: keyword })}</TextVYN>
      <TextField
        noFlex
        aria-label={keyword}
        autoCapitalize="none"
        value={text}
        onChangeText={type}
        onSubmitEditing={check}
      />
      {isWrong && (
        <TextVYN danger role="alert">
          {t("contactScreen.errorKeywordMessage")}
        </TextVYN>
      )}
      <Button primary block onClick={check}>
        {t("contactScreen.buttonContinue")}
      </Button>
    </View>
  );
}

const styles = createStyles({
  card: { minHeight: 266, gap: 12, marginHorizontal: 24, padding: 24, borderRadius: 16, justifyContent: "center" },
});
