import type { ReactNode } from "react";
import { View } from "react-native";
import { AboveKeyboard } from "./AboveKeyboard";
import { CommonHeader, type CommonHeaderProps } from "./CommonHeader";
import { FlexContainer, SSafeAreaView, SScrollView } from "./containers";
import { useBack } from "./sheets/useBack";
import { COLUMN, createStyles, MARGIN } from "./styles";
import { WaitingView } from "./WaitingView";

type PageProps = CommonHeaderProps & {
  children?: ReactNode;
  /** Stays at the foot of the screen while the rest scrolls: the buttons, as a rule. */
  footer?: ReactNode;
  /** The content scrolls by itself, as lists do. It begins at the very edge. */
  fills?: boolean;
  /** Something long runs: no touch and no Back until it is over. */
  waiting?: boolean;
};

const stay = () => {};

/** A plain screen: a header, what scrolls under it, and a footer that the keyboard does not cover. */
export function Page({ children, footer, fills, waiting = false, ...header }: PageProps) {
  useBack(waiting, stay);
  return (
    <FlexContainer>
      <CommonHeader {...header} />
      <AboveKeyboard style={styles.fill}>
        {/* Text scrolls out at the very edge; buttons keep away from it. */}
        <SSafeAreaView {...(!footer && { marginBottom: 0 })}>
          {fills ? (
            children
          ) : (
            <SScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
              {children}
            </SScrollView>
          )}
          {footer && <View style={styles.footer}>{footer}</View>}
        </SSafeAreaView>
      </AboveKeyboard>
      {waiting && <WaitingView />}
    </FlexContainer>
  );
}

const styles = createStyles({
  fill: { flex: 1 },
  body: { flexGrow: 1, paddingHorizontal: MARGIN, paddingTop: 8, paddingBottom: 24 },
  footer: { ...COLUMN, paddingHorizontal: MARGIN, paddingTop: 12, gap: 8 },
});
