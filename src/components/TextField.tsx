import { type ReactNode, useRef, useState } from "react";
import { Animated, StyleSheet, type TextInput, type TextInputProps, View } from "react-native";
import { checkIsAddressMultichain2, formatDisplayAddress } from "~/core/addresses";
import { RowContainer, STextField } from "./containers";
import { useGlide } from "./motion";
import { showSelected } from "./showSelected";
import { scaled } from "./styles";
import { TextInputVYN, type TextInputVYNProps } from "./TextInputVYN";
import { TextVYN } from "./TextVYN";
import { AroundTouchable, Touchable } from "./Touchable";

type TextFieldProps = Omit<TextInputVYNProps, "ref" | "focus" | "onBlur"> & {
  /** Above the text. Where it says the same as the placeholder, one of the two shows, and the frame keeps its height. */
  title?: string;
  colorTitle?: string;
  errorMessage?: string;
  /** Asked when the field loses focus; false marks it as wrong until the next time. */
  onValidate?: () => boolean | Promise<boolean>;
  leftComponent?: ReactNode;
  rightComponent?: ReactNode;
  /** At the right end of the line below. */
  otherComponent?: ReactNode;
  /** As tall as its content, instead of filling its parent. */
  noFlex?: boolean;
};

/** A labelled field of a form. An address is shortened unless it has the focus. */
export function TextField({
  title,
  colorTitle,
  value = "",
  error = false,
  errorMessage,
  onValidate,
  onFocus,
  onPressIn,
  leftComponent,
  rightComponent,
  otherComponent,
  noFlex,
  maxLength,
  paddingHorizontal = 0,
  ...input
}: TextFieldProps) {
  const field = useRef<TextInput>(null);
  const [focused, setFocused] = useState(false);
  const [invalid, setInvalid] = useState(false);
  const wrong = error || invalid;
  const locked = input.editable === false;
  const isAddress = checkIsAddressMultichain2(value);
  const isSaidTwice = title !== undefined && (!title || title === input.placeholder);
  const isIdle = isSaidTwice && !value && !focused;
  const lift = useLift(isIdle, input.multiline ? CAPTION : CAPTION / 2);

  const focus: TextInputProps["onFocus"] = (event) => {
    const show = () => setFocused(true);
    if (isAddress) showSelected(event, show);
    else show();
    onFocus?.(event);
  };
  const blur = async () => {
    setFocused(false);
    if (onValidate) setInvalid(!(await onValidate()));
  };

  return (
    <View style={noFlex ? undefined : styles.fill}>
      <STextField error={wrong} focus={focused} paddingHorizontal={12}>
        {leftComponent ? (
          <AroundTouchable fade={0.7} onPress={() => field.current?.focus()}>
            {leftComponent}
          </AroundTouchable>
        ) : undefined}
        <View style={styles.fill}>
          {title !== undefined ? (
            <TextVYN typo="caption" sub color={colorTitle} paddingBottom={4} paddingHorizontal={paddingHorizontal}>
              {isIdle ? "\u00a0" : title || input.placeholder}
            </TextVYN>
          ) : undefined}
          <Animated.View style={{ transform: [{ translateY: lift }] }}>
            <TextInputVYN
              aria-label={title}
              {...input}
              {...(isSaidTwice && focused && { placeholderTextColor: "transparent" })}
              ref={field}
              value={!focused && isAddress ? formatDisplayAddress(value) : value}
              // Addresses are replaced, not edited.
              selectTextOnFocus={isAddress}
              maxLength={maxLength}
              error={error}
              focus={focused}
              paddingHorizontal={paddingHorizontal}
              onFocus={focus}
              onBlur={blur}
              aria-invalid={wrong}
              tabIndex={locked ? -1 : undefined}
            />
          </Animated.View>
          {locked && (
            <Touchable
              aria-label={title || input.placeholder}
              style={StyleSheet.absoluteFill}
              // A whole press: one that turns into scrolling must change nothing.
              onPress={onPressIn ?? undefined}
            />
          )}
        </View>
        {rightComponent}
      </STextField>
      <RowContainer justifyContent="space-between">
        {errorMessage || otherComponent ? (
          <RowContainer flexShrink={1}>
            {/* Its line is kept free, so that a fault pushes nothing away. */}
            <TextVYN typo="caption" medium danger paddingVertical={4} minHeight={26} flexShrink={1} role="alert">
              {wrong ? errorMessage : ""}
            </TextVYN>
            {otherComponent}
          </RowContainer>
        ) : (
          <View />
        )}
        {maxLength ? (
          <TextVYN typo="caption" medium sub textAlign="right" paddingVertical={4}>
            {[value.length, maxLength].join("/")}
          </TextVYN>
        ) : undefined}
      </RowContainer>
    </View>
  );
}

// The line of the title with the room below it.
const CAPTION = scaled({ lineHeight: 18 }).lineHeight + scaled({ paddingBottom: 4 }).paddingBottom;

/** Holds an idle field's text in the middle of the frame, and lets it down once the title needs its line. */
const useLift = (isIdle: boolean, height: number) => useGlide(isIdle ? -height : 0, 120);

const styles = StyleSheet.create({ fill: { flex: 1 } });
