import type { ReactNode } from "react";
import { BackCell, HeaderBar, headerCells } from "./HeaderBar";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";
import { useColors } from "./useColors";

interface ModalHeaderProps {
  title?: string;
  textLeft?: string;
  onLeftAction?: () => void;
  right?: ReactNode;
  onRightAction?: () => void;
  /** What a screen reader calls the right cell when it holds only a symbol. */
  rightLabel?: string;
  backgroundColor?: string;
}

/** The header of a full-screen modal. It only reports its presses: the modal decides how to close. */
export function ModalHeader({
  title,
  textLeft,
  onLeftAction,
  right,
  onRightAction,
  rightLabel,
  backgroundColor,
}: ModalHeaderProps) {
  const colors = useColors();
  return (
    <HeaderBar
      backgroundColor={backgroundColor ?? colors.mainBackground}
      left={
        <BackCell onPress={() => onLeftAction?.()}>
          {textLeft ? (
            <TextVYN typo="title" large bold marginLeft={4} role="heading">
              {textLeft}
            </TextVYN>
          ) : undefined}
        </BackCell>
      }
      title={
        title ? (
          <TextVYN typo="title" large bold textAlign="center" numberOfLines={2} role="heading">
            {title}
          </TextVYN>
        ) : undefined
      }
      right={
        right ? (
          <Touchable aria-label={rightLabel} onPress={() => onRightAction?.()} style={headerCells.right}>
            {right}
          </Touchable>
        ) : undefined
      }
    />
  );
}
