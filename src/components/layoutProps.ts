import type { ViewStyle } from "react-native";
import { scaled } from "./styles";

const layoutNames = [
  "flex",
  "flexGrow",
  "flexShrink",
  "flexBasis",
  "flexDirection",
  "flexWrap",
  "justifyContent",
  "alignItems",
  "alignSelf",
  "alignContent",
  "gap",
  "rowGap",
  "columnGap",
  "width",
  "height",
  "minWidth",
  "minHeight",
  "maxWidth",
  "maxHeight",
  "aspectRatio",
  "margin",
  "marginHorizontal",
  "marginVertical",
  "marginTop",
  "marginBottom",
  "marginLeft",
  "marginRight",
  "padding",
  "paddingHorizontal",
  "paddingVertical",
  "paddingTop",
  "paddingBottom",
  "paddingLeft",
  "paddingRight",
  "position",
  "top",
  "bottom",
  "left",
  "right",
  "zIndex",
  "overflow",
  "opacity",
  "backgroundColor",
  "borderColor",
  "borderRadius",
  "borderWidth",
  "borderTopWidth",
  "borderBottomWidth",
] as const;
const isLayout: ReadonlySet<string> = new Set(layoutNames);

/** Layout given as props. "null" takes a component's own rule away, so that the toolkit's default applies. */
export type LayoutProps = { [K in (typeof layoutNames)[number]]?: ViewStyle[K] | "null" };

/** Parts a component's props into what it hands on and one style: its own rules with the caller's layout over them. */
export function splitLayout<P extends object>(props: P, rules: object) {
  const rest: Record<string, unknown> = {};
  const layout: Record<string, unknown> = { ...rules };
  for (const [name, value] of Object.entries(props)) {
    if (!isLayout.has(name)) rest[name] = value;
    else if (value === "null") delete layout[name];
    else if (value !== undefined) layout[name] = value;
  }
  return { rest: rest as Omit<P, keyof LayoutProps>, layout: scaled(layout) };
}
