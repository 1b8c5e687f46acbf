/*
 * Shows a tinted box with a title, a number input and an arrow, while the text itself stays with
 * the parent. Each edit passes through `readTickets` together with the current `value`, and the
 * result goes to `onChange`. The parent must feed that back as `value`, or the input keeps showing
 * the old text.
 */
import { useRef } from "react";
import type { TextInput, TextStyle } from "react-native";
import { dangerInk, successInk } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { TextInputVYN } from "~/components/TextInputVYN";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { readTickets } from "./ticketLimit";

type TicketFieldProps = { title: string; isLong?: boolean; value: string; onChange: (tickets: string) => void };

/** How many tickets to buy on one side of each round. A press anywhere on it begins to type. */
export function TicketField({ title, isLong = false, value, onChange }: TicketFieldProps) {
  const colors = useColors();
  // Lets a press on the title, the arrow or the padding put the cursor in the input.
  const field = useRef<TextInput>(null);
  // The style below appends two hex digits of opacity, 1F for about 12% and 66 for 40%, so this
  // colour must have the form #RRGGBB.
  const ink = isLong ? successInk(colors) : dangerInk(colors);
  return (
    <Touchable
      tabIndex={-1}
      onPress={() => field.current?.focus()}
      style={[styles.field, { backgroundColor: `${ink}1F`, borderColor: `${ink}66` }]}
    >
      <TextVYN semiBold color={ink}>
        {title}
      </TextVYN>
      <TextInputVYN
        ref={field}
        aria-label={title}
        bold
        keyboardType="number-pad"
        placeholder="0"
        selectTextOnFocus
        value={value}
        onChangeText={(typed) => onChange(readTickets(typed, value))}
        style={styles.input}
      />
      <AppIcon name={isLong ? "arrow_upward-round" : "arrow_downward-round"} size={20} color={ink} />
    </Touchable>
  );
}

const styles = createStyles({
  field: { flex: 1, alignItems: "center", gap: 2, borderWidth: 1, borderRadius: 16, paddingVertical: 12 },
  input: { alignSelf: "stretch", textAlign: "center", fontSize: 32, lineHeight: 44 } as TextStyle,
});
