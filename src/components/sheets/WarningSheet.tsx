import type { Ref } from "react";
import { View } from "react-native";
import { Button } from "../Button";
import { RowContainer } from "../containers";
import { AppIcon } from "../icons/AppIcon";
import { createStyles } from "../styles";
import { TextVYN } from "../TextVYN";
import { useColors } from "../useColors";
import { Sheet, type SheetHandle } from "./Sheet";
import { useSheet } from "./useSheet";

type WarningSheetProps = {
  ref?: Ref<SheetHandle>;
  title: string;
  children: string;
  cancelLabel: string;
  doneLabel: string;
  /** True for `doneLabel`. */
  onAnswer: (accepted: boolean) => void;
  /** What a tap beside the question counts as. */
  besides: boolean;
  /** It is still there when the person comes back to the app. */
  insists?: boolean;
};

/** A warning in the middle of the screen, and whether to go on all the same. */
export function WarningSheet({ ref, title, children, besides, insists, onAnswer, ...labels }: WarningSheetProps) {
  const colors = useColors();
  const { sheet, close } = useSheet(ref);
  const answer = (isAccepted: boolean) => () => {
    close();
    onAnswer(isAccepted);
  };
  return (
    <Sheet ref={sheet} placement="center" closesWithApp={!insists} label={title} onDismiss={() => onAnswer(besides)}>
      <View style={[styles.card, { backgroundColor: colors.mainBackground }]}>
        <AppIcon name="error_outline-round" size={40} color={colors.sematicRed} />
        <TextVYN typo="title" large bold role="heading">
          {title}
        </TextVYN>
        <TextVYN textAlign="center">{children}</TextVYN>
        <RowContainer justifyContent="space-between" gap={12}>
          <Button outline half small onClick={answer(false)}>
            {labels.cancelLabel}
          </Button>
          <Button primary half small onClick={answer(true)}>
            {labels.doneLabel}
          </Button>
        </RowContainer>
      </View>
    </Sheet>
  );
}

const styles = createStyles({
  card: {
    width: "86%",
    maxWidth: 340,
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    borderRadius: 16,
    padding: 24,
  },
});
