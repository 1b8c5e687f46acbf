import { type ReactNode, useRef, useState } from "react";
import { Pressable, StyleSheet, type TextInput, type TextInputProps, View } from "react-native";
import { checkIsAddressMultichain2, formatDisplayAddress } from "~/core/addresses";
import { RowContainer, STextField } from "./containers";
import { TextInputVYN, type TextInputVYNProps } from "./TextInputVYN";
import { TextVYN } from "./TextVYN";

type TextFieldProps = Omit<TextInputVYNProps, "ref" | "focus" | "onBlur"> & {
  /** Above the text. An empty one keeps its line free, so that nothing jumps when the words come. */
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

/** A labelled field of a form. An address is shown in short while nobody edits it. */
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

  const focus: TextInputProps["onFocus"] = (event) => {
    setFocused(true);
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
          <Pressable
            focusable={false}
            onPress={() => field.current?.focus()}
            style={({ pressed }) => pressed && styles.pressed}
          >
            {leftComponent}
          </Pressable>
        ) : undefined}
        <View style={styles.fill}>
          {title !== undefined ? (
            <TextVYN typo="caption" sub color={colorTitle} paddingBottom={4} paddingHorizontal={paddingHorizontal}>
              {title || "\u00a0"}
            </TextVYN>
          ) : undefined}
          <TextInputVYN
            accessibilityLabel={title}
            {...input}
            ref={field}
            value={!focused && isAddress ? formatDisplayAddress(value) : value}
            // Nobody edits an address: what is pasted takes its place.
            selectTextOnFocus={isAddress}
            maxLength={maxLength}
            error={error}
            focus={focused}
            paddingHorizontal={paddingHorizontal}
            onFocus={focus}
            onBlur={blur}
            {...{ "aria-invalid": wrong, tabIndex: locked ? -1 : undefined }}
          />
          {locked && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={title || input.placeholder}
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
            <TextVYN typo="caption" medium danger paddingVertical={4} flexShrink={1} role="alert">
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

const styles = StyleSheet.create({ fill: { flex: 1 }, pressed: { opacity: 0.7 } });
