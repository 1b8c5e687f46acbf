/*
 * Gives each kind of popup a button: alerts, system dialogs, sheets and toasts. Most are opened by
 * a call to a shared function, with no element for them in this component. The waiting view and
 * the sheet of its own are rendered here, the first from a state flag and the second through a
 * ref. All handlers sit in one record, from which the row of buttons is built.
 */
import { useRef, useState } from "react";
import { View } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { SearchInputProps } from "~/components/SearchInput";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { hideSheet, showSheet } from "~/components/sheets/showSheet";
import { showActionSheet, showSystemAlert } from "~/components/sheets/systemDialogs";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { showToast, type ToastRequest } from "~/components/toast/showToast";
import { WaitingView } from "~/components/WaitingView";
import { Section } from "./Section";

const texts = {
  title: "A sheet of one's own",
  body: "Swipe its bar down, tap outside, or go back to close it.",
  close: "Close",
};
/**
 * Calling this with a request only builds a press handler; the toast is shown when that handler
 * runs. The request is spread last, so a position of its own would win over "bottom". The loading
 * one, for instance, arrives with position "bottom" and visibilityTime 4000.
 */
const toast = (request: ToastRequest) => () => showToast({ position: "bottom", ...request });
/**
 * The name must be the one that showSheet opens below. Paste and scan both come here, so either
 * choice just closes the sheet.
 */
const closeSendSheet = () => hideSheet("action-send-sheet");

export function Popups() {
  const sheet = useRef<SheetHandle>(null);
  // Lives in Popups and not inside the sheet, so the typed text is still there when the sheet is
  // closed and opened again.
  const [typed, setTyped] = useState("");
  const [waiting, setWaiting] = useState(false);
  // Stands in for real work: the view appears at once and a timer takes it away after 2000 ms,
  // with no button needed to end it.
  const wait = () => {
    setWaiting(true);
    setTimeout(() => setWaiting(false), 2000);
  };

  // A key is both the label of its button and its React key, so a second entry with the same name
  // would replace the first. The buttons appear in the order written here, because none of the
  // names is a whole number; such keys would be listed first.
  const popups: Record<string, () => void> = {
    // The arguments go by position. The two undefined values hold the fifth and seventh places, so
    // that "Keep it" stays sixth and the closing question eighth; leaving one out would shift the
    // texts after it.
    Warning: () =>
      showVYNAlert(
        "warning",
        "Delete this wallet?",
        "Without its recovery phrase you cannot get it back.",
        "Delete",
        undefined,
        "Keep it",
        undefined,
        "Have you written the phrase down?",
      ),
    // Only the first four arguments are given, so this alert has no second label, unlike the
    // warning above.
    Error: () => showVYNAlert("error", "Not sent", "The network did not take the transfer.", "OK"),
    Success: () => showVYNAlert("success", "Done", "Your wallet is backed up.", "OK"),
    "Long words": () =>
      showVYNAlert(
        "warning",
        "Bạn chưa sao lưu cụm từ khôi phục",
        "Nếu mất điện thoại, không ai có thể giúp bạn lấy lại tài sản trong ví này.",
        "Sao lưu cụm từ ngay",
        undefined,
        "Nhắc tôi sau",
      ),
    "System alert": () =>
      showSystemAlert("Choose a picture", "", [
        { text: "From the app" },
        { text: "From the gallery" },
        { text: "Take a photo" },
      ]),
    "Action sheet": () =>
      showActionSheet({
        title: "Wallet",
        options: [
          { label: "Rename", icon: "edit_note-round" },
          { label: "Delete", icon: "error_outline-round", danger: true },
        ],
      }),
    "Send sheet": () => showSheet("action-send-sheet", { onPaste: closeSendSheet, onScan: closeSendSheet }),
    "Own sheet": () => sheet.current?.showModal(),
    Waiting: wait,
    "Success toast": toast({ type: "success", text2: "Copied to the clipboard" }),
    "Error toast": toast({ type: "error", text2: "Not sent" }),
    "Long toast": toast({ type: "error", text2: "Không gửi được. Vui lòng kiểm tra kết nối mạng rồi thử lại" }),
    "Loading toast": toast({
      type: "loading",
      text1: "Transaction processing",
      text2: "Please wait a few seconds",
      visibilityTime: 4000,
    }),
  };

  // The sheet stays in the tree whether open or not, so that its ref can be reached by the "Own
  // sheet" button. The waiting view is added and removed with its flag.
  return (
    <Section title="Sheets, alerts and toasts">
      <RowContainer flexWrap="wrap" gap={8}>
        {Object.entries(popups).map(([name, open]) => (
          <Button key={name} outline transparent third small semibold onClick={open}>
            {name}
          </Button>
        ))}
      </RowContainer>
      {waiting && <WaitingView />}
      <Sheet ref={sheet} label={texts.title}>
        <View style={styles.sheet}>
          <TextVYN heading="h5">{texts.title}</TextVYN>
          <TextVYN sub>{texts.body}</TextVYN>
          <SearchInputProps value={typed} onChangeText={setTyped} />
          <Button block primary onClick={() => sheet.current?.closeModal()}>
            {texts.close}
          </Button>
        </View>
      </Sheet>
    </Section>
  );
}

const styles = createStyles({ sheet: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 16 } });
