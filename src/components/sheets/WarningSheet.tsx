import type { Ref } from "react";
import { ConfirmButtons } from "../ConfirmButtons";
import { AppIcon } from "../icons/AppIcon";
import { PopupCard } from "../PopupCard";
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
  /** It is still there when the user comes back, through the lock as well. */
  insists?: boolean;
  /** Going on is a bad idea. */
  advisesNo?: boolean;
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
    <Sheet
      ref={sheet}
      placement="center"
      closesWithApp={!insists}
      returnsWithScreen={insists}
      label={title}
      onDismiss={() => onAnswer(besides)}
    >
      <PopupCard>
        <AppIcon name="error_outline-round" size={40} color={colors.sematicRed} />
        <TextVYN typo="title" large bold role="heading">
          {title}
        </TextVYN>
        <TextVYN textAlign="center">{children}</TextVYN>
        <ConfirmButtons
          isAwaited={!insists}
          cancelLabel={labels.cancelLabel}
          onCancel={answer(false)}
          confirmLabel={labels.doneLabel}
          onConfirm={answer(true)}
          advisesNo={labels.advisesNo}
        />
      </PopupCard>
    </Sheet>
  );
}
