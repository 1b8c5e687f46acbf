import type { Ref } from "react";
import { Platform, TextInput, type TextInputProps, type TextStyle } from "react-native";
import { dangerInk, quietInk } from "./colors";
import { scaled } from "./styles";
import { faceStyle } from "./typography";
import { useColors } from "./useColors";

export type TextInputVYNProps = TextInputProps & {
  ref?: Ref<TextInput>;
  bold?: boolean;
  normal?: boolean;
  focus?: boolean;
  error?: boolean;
  marginHorizontal?: number;
  paddingHorizontal?: number;
  paddingVertical?: number;
};

// The frame around the input shows the focus; the browser's own ring would be a second one. And a name that is cut off
// must not look like a whole one.
const inBrowser = { outlineStyle: "none", textOverflow: "ellipsis" } as unknown as TextStyle;

/**
 * Browsers move the cursor to the end when a field takes another text than was typed, such as a point for a comma. The next
 * figure of an amount would land there.
 */
function keepCursor({ nativeEvent }: { nativeEvent: unknown }) {
  const field = (nativeEvent as Event).target as HTMLInputElement;
  const { value: typed, selectionEnd } = field;
  if (selectionEnd === null) return;
  queueMicrotask(() => {
    if (field.value === typed) return;
    const place = Math.max(0, field.value.length - (typed.length - selectionEnd));
    field.setSelectionRange(place, place);
  });
}
const onChange = Platform.OS === "web" ? keepCursor : undefined;

/** A plain text input in the app's type. */
export function TextInputVYN({
  bold,
  normal,
  focus,
  error,
  marginHorizontal,
  paddingHorizontal,
  paddingVertical = 4,
  style,
  ...props
}: TextInputVYNProps) {
  const colors = useColors();
  const look = scaled({
    ...faceStyle(bold ? "bold" : normal ? "regular" : "semiBold"),
    fontSize: 14,
    color: !focus && error ? dangerInk(colors) : colors.text,
    marginHorizontal,
    paddingHorizontal,
    paddingVertical,
  });
  return (
    <TextInput
      placeholderTextColor={quietInk(colors)}
      onChange={onChange}
      {...props}
      style={[inBrowser, look, style]}
    />
  );
}
