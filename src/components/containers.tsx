import type { ReactNode, Ref } from "react";
import { ScrollView, type ScrollViewProps, View, type ViewProps, type ViewStyle } from "react-native";
import { OS } from "~/platform/device/os";
import { type LayoutProps, splitLayout } from "./layoutProps";
import type { RefreshProps } from "./refresh";
import { SafeArea, type SafeAreaProps } from "./SafeArea";
import { COLUMN } from "./styles";
import { useColors } from "./useColors";
import { useRefresh } from "./useRefresh";

type BoxProps = ViewProps &
  LayoutProps & { ref?: Ref<View>; children?: ReactNode; direction?: ViewStyle["flexDirection"] };

/** Every container takes any layout as props, over its own rules; `style` holds over both. */
function Box({ rules, direction, style, ...props }: BoxProps & { rules: ViewStyle }) {
  const { rest, layout } = splitLayout(props, direction ? { ...rules, flexDirection: direction } : rules);
  return <View {...rest} style={[layout, style]} />;
}

type FlexContainerProps = BoxProps & { hidden?: boolean };

/** Fills the free space with the screen's background. `hidden` clips what reaches over its edges. */
export function FlexContainer({ hidden, ...props }: FlexContainerProps) {
  const { mainBackground } = useColors();
  return (
    <Box
      {...props}
      rules={{
        flex: 1,
        justifyContent: "flex-start",
        overflow: hidden ? "hidden" : "visible",
        backgroundColor: mainBackground,
      }}
    />
  );
}

export const NoFlexContainer = (props: BoxProps) => (
  <Box {...props} rules={{ justifyContent: "flex-start", alignItems: "flex-start", backgroundColor: "transparent" }} />
);

const row: ViewStyle = {
  flexDirection: "row",
  justifyContent: "flex-start",
  alignItems: "center",
  backgroundColor: "transparent",
};

export const RowContainer = (props: BoxProps) => <Box {...props} rules={row} />;

/** The body of a screen, clear of notches and of the home bar. */
export function SSafeAreaView({ style, ...props }: SafeAreaProps & LayoutProps) {
  const { mainBackground } = useColors();
  const rules = { flex: 1, backgroundColor: mainBackground, marginBottom: OS.HAS_NOTCH ? 0 : 24 };
  const { rest, layout } = splitLayout(props, rules);
  return <SafeArea {...rest} style={[layout, style]} />;
}

type SScrollViewProps = ScrollViewProps & LayoutProps & RefreshProps & { ref?: Ref<ScrollView> };

/** Scrolls a screen, at its very edge too; with `onRefresh`, pulling it down refreshes. */
export function SScrollView({ style, contentContainerStyle, onRefresh, refreshing, ...props }: SScrollViewProps) {
  const { mainBackground } = useColors();
  const { refreshControl, around } = useRefresh({ onRefresh, refreshing });
  const { rest, layout } = splitLayout(props, { flex: 1, backgroundColor: mainBackground });
  return around(
    <ScrollView
      refreshControl={refreshControl}
      {...rest}
      contentContainerStyle={[COLUMN, contentContainerStyle]}
      style={[layout, style]}
    />,
  );
}

/** Holds the buttons at the foot of a screen. */
export const BottomWrapper = (props: BoxProps) => (
  <Box {...props} rules={{ paddingTop: 24, paddingBottom: OS.HAS_NOTCH ? 48 : 24, zIndex: 1 }} />
);

/** The frame of a text field; its border tells of focus and error. */
export function STextField({ error, focus, ...props }: BoxProps & { error?: boolean; focus?: boolean }) {
  const colors = useColors();
  const borderColor = error ? colors.sematicRed : focus ? colors.text : colors.border_color_default;
  return <Box {...props} rules={{ ...row, borderRadius: 16, borderWidth: 1, paddingVertical: 12, borderColor }} />;
}

type SeparatorProps = BoxProps & { slg?: boolean; lg?: boolean; md?: boolean; sm?: boolean };

const sizeOf = ({ slg, lg, md, sm, height }: SeparatorProps) =>
  slg ? 48 : lg ? 24 : md ? 16 : sm ? 8 : ((height as ViewStyle["height"]) ?? 1);

/** Room between things that stand below each other. */
export function SeparatorVertical(props: SeparatorProps) {
  const { slg, lg, md, sm, height, ...rest } = props;
  return <Box {...rest} rules={{ height: sizeOf(props) }} />;
}

/** Room between things that stand side by side. A given height also sets the height, for hairlines. */
export function SeparatorHorizontal(props: SeparatorProps) {
  const { slg, lg, md, sm, ...rest } = props;
  return <Box {...rest} rules={{ width: sizeOf(props) }} />;
}

// Agreed names that nothing in the app calls

export const Container = (props: BoxProps) => (
  <Box {...props} rules={{ flex: 1, justifyContent: "flex-start", alignItems: "flex-start" }} />
);

export const StartColumnContainer = (props: BoxProps) => (
  <Container {...props} direction="column" justifyContent="flex-start" />
);

/** A list needs a height before it has rows. */
export const ContainerFlashList = ({ minHeight = 100, ...props }: FlexContainerProps) => (
  <FlexContainer {...props} minHeight={minHeight} />
);
