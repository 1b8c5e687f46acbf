import { KeyboardAvoidingView, type ViewProps } from "react-native";
import { OS } from "~/platform/device/os";

type AboveKeyboardProps = ViewProps & {
  /** On Android one of these, in `BetweenBars`, lifts the whole app. On iOS each page and each sheet has its own. */
  wholeApp?: boolean;
};

/** Ends where the keyboard begins, so that what stands at its foot stays in sight. */
export const AboveKeyboard = ({ wholeApp = false, ...view }: AboveKeyboardProps) => (
  <KeyboardAvoidingView behavior={OS.IS_Android === wholeApp ? "padding" : undefined} {...view} />
);
