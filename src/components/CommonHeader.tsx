import type { ReactNode } from "react";
import { View } from "react-native";
import { NavigationService } from "~/services/navigation";
import { BackCell, HeaderBar, headerCells } from "./HeaderBar";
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
  /** Over a web page, which is as wide as the screen. */
  isWide?: boolean;
  /** Runs before the header leaves the screen; it does not replace that. */
  onLeftAction?: () => void;
  shouldResetToDashboard?: boolean;
}

/** The header of a screen. Its back button leaves the screen by itself. */
export function CommonHeader({
  title,
  textLeft,
  left,
  right,
  hideBack,
  transparent,
  isWide,
  ...back
}: CommonHeaderProps) {
  const colors = useColors();

  const goBack = () => {
    back.onLeftAction?.();
    if (back.shouldResetToDashboard) NavigationService.reset("DashBoard");
    else NavigationService.goBack();
  };

  return (
    <HeaderBar
      isWide={isWide}
      backgroundColor={transparent ? undefined : colors.mainBackground}
      left={
        !hideBack && (
          <BackCell onPress={goBack}>
            {textLeft ? (
              <TextVYN
                typo="body"
                large
                bold
                numberOfLines={1}
                ellipsizeMode="middle"
                maxWidth={190}
                flexShrink={1}
                role="heading"
              >
                {textLeft}
              </TextVYN>
            ) : undefined}
            {left}
          </BackCell>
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
