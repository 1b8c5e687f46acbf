import type { ReactNode } from "react";
import { Pressable, StyleSheet } from "react-native";
import { useTranslation } from "~/i18n";
import { HeaderBar, headerCells } from "./HeaderBar";
import { AppIcon } from "./icons/AppIcon";
import { TextVYN } from "./TextVYN";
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
  const { t } = useTranslation();
  return (
    <HeaderBar
      backgroundColor={backgroundColor ?? colors.mainBackground}
      left={
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t("headerBack")}
          onPress={() => onLeftAction?.()}
          style={({ pressed }) => [headerCells.left, pressed && styles.pressed]}
        >
          <AppIcon name="chevron_left-round" size={32} color={colors.text} />
          {textLeft ? (
            <TextVYN typo="title" large bold marginLeft={4}>
              {textLeft}
            </TextVYN>
          ) : undefined}
        </Pressable>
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
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={rightLabel}
            onPress={() => onRightAction?.()}
            style={({ pressed }) => [headerCells.right, pressed && styles.pressed]}
          >
            {right}
          </Pressable>
        ) : undefined
      }
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.3 } });
