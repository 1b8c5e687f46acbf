import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";
import { ConfirmButtons, type ConfirmButtonsProps } from "../ConfirmButtons";
import { createStyles } from "../styles";
import { Sheet, type SheetProps } from "./Sheet";
import { SheetTitle } from "./SheetTitle";

type ConfirmBodyProps = ConfirmButtonsProps & {
  title: string;
  /** What is agreed to: who asks, which account, how much, and last the fee. */
  children: ReactNode;
};

type ConfirmSheetProps = ConfirmBodyProps & Pick<SheetProps, "ref" | "closesWithApp">;

/** What a sheet shows that has something confirmed. */
export const ConfirmBody = ({ title, children, ...buttons }: ConfirmBodyProps) => (
  <View style={styles.body}>
    <SheetTitle>{title}</SheetTitle>
    {/* On a small phone the facts scroll, and the buttons stay. */}
    <ScrollView style={styles.facts} contentContainerStyle={styles.list}>
      {children}
    </ScrollView>
    <ConfirmButtons {...buttons} />
  </View>
);

/**
 * Shows what the user is about to do and has it confirmed. A tap outside, a swipe and Back count as "Cancel". Both answers
 * leave it to the owner to close the sheet.
 */
export const ConfirmSheet = ({ ref, closesWithApp, ...props }: ConfirmSheetProps) => (
  <Sheet ref={ref} label={props.title} onDismiss={props.onCancel} closesWithApp={closesWithApp}>
    <ConfirmBody isAwaited {...props} />
  </Sheet>
);

const styles = createStyles({
  body: { flexShrink: 1, gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
  facts: { flexGrow: 0, flexShrink: 1 },
  list: { gap: 16 },
});
