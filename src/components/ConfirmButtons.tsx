import { View } from "react-native";
import { Button } from "./Button";
import { useSeen } from "./sheets/useSeen";
import { createStyles } from "./styles";

export interface ConfirmButtonsProps {
  cancelLabel: string;
  onCancel: () => void;
  confirmLabel: string;
  onConfirm: () => void;
  /** The yes is being carried out: neither answer can be given any more. */
  loading?: boolean;
  /** Something is still missing. People may be pressing already when it comes. */
  disabled?: boolean;
  /** The no is what people should choose. */
  advisesNo?: boolean;
  /** A press of the user's own has opened the question. */
  isAwaited?: boolean;
}

/**
 * No and yes, side by side. Where a label is too long for that, the yes stands above. It counts once people can have seen
 * what they agree to.
 */
export const ConfirmButtons = ({ loading, disabled, advisesNo, isAwaited, ...answers }: ConfirmButtonsProps) => {
  const { isSeen, isQuick } = useSeen({ isComplete: !disabled, isAwaited });
  return (
    <View style={styles.row}>
      <View style={styles.share}>
        <Button outline={!advisesNo} primary={advisesNo} disabled={loading} onClick={answers.onCancel}>
          {answers.cancelLabel}
        </Button>
      </View>
      <View style={styles.share}>
        <Button
          outline={advisesNo}
          primary={!advisesNo}
          disabled={disabled || loading || !(isSeen || isQuick)}
          resting={!isSeen}
          loading={loading}
          onClick={answers.onConfirm}
        >
          {answers.confirmLabel}
        </Button>
      </View>
    </View>
  );
};

const styles = createStyles({
  // Two halves with a gap between them, equal whatever they say.
  row: { alignSelf: "stretch", flexDirection: "row", flexWrap: "wrap-reverse", rowGap: 12, marginHorizontal: -6 },
  share: { flexGrow: 1, minWidth: "50%", maxWidth: "100%", paddingHorizontal: 6 },
});
