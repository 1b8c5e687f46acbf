/*
 * Builds alerts and action sheets out of the app's own views and shows them through `present`, so
 * they can be opened from any code and wait behind the lock. Both functions return what closes the
 * dialog. The content gets that closing too, and a press on a choice closes first and then runs
 * the choice's own action. Leaving by a tap outside, or by leaving the app, runs no action and
 * tells the caller nothing.
 */
import { View } from "react-native";
import { createStyles } from "../styles";
import { TextVYN } from "../TextVYN";
import { Touchable } from "../Touchable";
import { useColors } from "../useColors";
import { present } from "./present";
import { SheetRow } from "./SheetRow";

/**
 * `text` also serves as the key in the list, so the buttons of one alert need different texts. A
 * button without `onPress` just closes.
 */
type DialogButton = { text: string; onPress?: () => void; danger?: boolean };

/** The platform's plain alert, which browsers lack: a title, a message and up to three buttons. A tap outside closes it. */
export function showSystemAlert(title: string, message = "", buttons: DialogButton[] = [{ text: "OK" }]) {
  // The title is drawn in the card and also passed on as the label of the overlay.
  return present((close) => <SystemAlert title={title} message={message} buttons={buttons} close={close} />, {
    placement: "center",
    label: title,
  });
}

type SystemAlertProps = { title: string; message: string; buttons: DialogButton[]; close: () => void };

function SystemAlert({ title, message, buttons, close }: SystemAlertProps) {
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.mainBackground }]}>
      <TextVYN typo="title">{title}</TextVYN>
      {message !== "" && (
        <TextVYN color={colors.description_modal_text} paddingTop={8}>
          {message}
        </TextVYN>
      )}
      <View style={[styles.buttons, buttons.length > 2 && styles.stacked]}>
        {buttons.map(({ text, onPress, danger }) => (
          <Touchable
            key={text}
            style={styles.button}
            onPress={() => {
              // Closing comes first, so whatever `onPress` opens finds this alert already on its
              // way out, and an error thrown there cannot keep it open.
              close();
              onPress?.();
            }}
          >
            <TextVYN typo="body" large semiBold danger={danger} accented>
              {text}
            </TextVYN>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

type SheetOption = { label: string; icon?: string; danger?: boolean; onPress?: () => void };

/** The platform's action sheet, on every platform. Whatever is chosen, the sheet closes first. */
export function showActionSheet({ title, options }: { title?: string; options: SheetOption[] }) {
  // Rows are keyed by their label, so labels must differ within one sheet. Without a title there
  // is no heading, and the overlay gets no label.
  return present(
    (close) => (
      <View style={styles.sheet}>
        {title && (
          <TextVYN heading="h5" paddingHorizontal={8} paddingTop={8} paddingBottom={16}>
            {title}
          </TextVYN>
        )}
        {options.map(({ onPress, ...option }) => (
          <SheetRow
            key={option.label}
            {...option}
            onPress={() => {
              // The same order as in the alert: a choice that opens another sheet does so after
              // this one has begun to close.
              close();
              onPress?.();
            }}
          />
        ))}
      </View>
    ),
    { label: title },
  );
}

/**
 * Up to two buttons stand in a row at the right and wrap when they are too wide; from three on,
 * `stacked` overrides that with a column.
 */
const styles = createStyles({
  card: { borderRadius: 16, marginHorizontal: 36, paddingTop: 24, paddingBottom: 12, paddingHorizontal: 24 },
  buttons: { flexDirection: "row", flexWrap: "wrap", justifyContent: "flex-end", paddingTop: 16 },
  stacked: { flexDirection: "column", flexWrap: "nowrap", alignItems: "flex-end" },
  button: { minHeight: 44, justifyContent: "center", paddingHorizontal: 12, borderRadius: 12 },
  sheet: { paddingHorizontal: 8, paddingVertical: 12 },
});
