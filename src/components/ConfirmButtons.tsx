import { View } from "react-native";
import { Button } from "./Button";
import { createStyles } from "./styles";

export interface ConfirmButtonsProps {
  cancelLabel: string;
  onCancel: () => void;
  confirmLabel: string;
  onConfirm: () => void;
  /** The answer is on its way: no second one can be given. */
  loading?: boolean;
  disabled?: boolean;
}

/** No and yes, side by side. Where a label is too long for that, the yes stands above. */
export const ConfirmButtons = ({ loading, disabled, ...answers }: ConfirmButtonsProps) => (
  <View style={styles.row}>
    <Button outline style={styles.button} onClick={answers.onCancel}>
      {answers.cancelLabel}
    </Button>
    <Button primary style={styles.button} disabled={disabled || loading} loading={loading} onClick={answers.onConfirm}>
      {answers.confirmLabel}
    </Button>
  </View>
);

const styles = createStyles({
  row: { alignSelf: "stretch", flexDirection: "row", flexWrap: "wrap-reverse", gap: 12 },
  button: { flexGrow: 1, minWidth: "47%" },
});
