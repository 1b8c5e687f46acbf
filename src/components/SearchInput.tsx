/*
 * Wraps the app's text input in a rounded row with a search icon, and keeps only whether the input
 * has the focus, which decides the colour of its text. What is typed stays with the caller through
 * the passed props.
 */
import { useState } from "react";
import { useTranslation } from "~/i18n";
import { quietInk } from "./colors";
import { RowContainer } from "./containers";
import { AppImages } from "./images/appImages";
import { VYNImage } from "./images/VYNImage";
import { TextInputVYN, type TextInputVYNProps } from "./TextInputVYN";
import { useColors } from "./useColors";

/**
 * The focus handlers are left out because the box sets its own after the spread props, where a
 * caller's would be lost.
 */
type Props = Omit<TextInputVYNProps, "onFocus" | "onBlur" | "focus"> & { marginBottom?: number };

/** The search box of the pickers. */
export function SearchInputProps({ placeholder, marginBottom, style, ...input }: Props) {
  const colors = useColors();
  const { t } = useTranslation();
  const [focused, setFocused] = useState(false);
  // An empty placeholder falls back too. The hint also names the input for screen readers, unless
  // the caller passes an `aria-label`.
  const hint = placeholder || t("searchInputPlaceholder");
  return (
    <RowContainer
      paddingVertical={12}
      paddingHorizontal={18}
      marginBottom={marginBottom || undefined}
      borderRadius={24}
      gap={12}
      backgroundColor={colors.secondBackground}
    >
      <VYNImage source={AppImages.icon.search} style={{ width: 20, height: 20 }} />
      <TextInputVYN
        aria-label={hint}
        {...input}
        bold
        placeholder={hint}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[{ flex: 1, color: focused ? colors.text : quietInk(colors) }, style]}
      />
    </RowContainer>
  );
}
