import type { ReactNode } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { HeaderBar, headerCells } from "./HeaderBar";
import { AppIcon } from "./icons/AppIcon";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

export interface CommonHeaderProps {
  title?: string;
  /** Beside the chevron; a long one keeps its start and its end. */
  textLeft?: string;
  left?: ReactNode;
  right?: ReactNode;
  hideBack?: boolean;
  transparent?: boolean;
  /** Runs before the header leaves the screen; it does not replace that. */
  onLeftAction?: () => void;
  shouldResetToDashboard?: boolean;
}

/** The header of a screen. Its back button leaves the screen by itself. */
export function CommonHeader({ title, textLeft, left, right, hideBack, transparent, ...back }: CommonHeaderProps) {
  const colors = useColors();
  const { t } = useTranslation();

  const goBack = () => {
    back.onLeftAction?.();
    if (back.shouldResetToDashboard) NavigationService.reset("DashBoard");
    else NavigationService.goBack();
  };

  return (
    <HeaderBar
      backgroundColor={transparent ? undefined : colors.mainBackground}
      left={
        !hideBack && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t("headerBack")}
            onPress={goBack}
            style={({ pressed }) => [headerCells.left, styles.back, pressed && styles.pressed]}
          >
            <AppIcon name="chevron_left-round" size={32} color={colors.text} />
            {textLeft ? (
              <TextVYN typo="body" large bold numberOfLines={1} ellipsizeMode="middle" maxWidth={190} flexShrink={1}>
                {textLeft}
              </TextVYN>
            ) : undefined}
            {left}
          </Pressable>
        )
      }
      title={
        title ? (
          <TextVYN typo="title" large textAlign="center" marginVertical={8} numberOfLines={2} role="heading">
            {title}
          </TextVYN>
        ) : undefined
      }
      right={right ? <View style={headerCells.right}>{right}</View> : undefined}
    />
  );
}

const styles = StyleSheet.create({
  back: { maxWidth: "100%" },
  pressed: { opacity: 0.3 },
});
