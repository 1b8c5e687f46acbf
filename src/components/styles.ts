import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from "react-native";
import { OS } from "~/platform/device/os";
import { heightScale, widthScale } from "~/platform/device/scale";

// Only these lengths follow the screen. Widths, heights, radii, positions and the all-sides padding and margin do not.
const across = OS.IS_TABLET ? 1 : widthScale();
const down = OS.IS_PAD ? 1 : heightScale();
const factors: Record<string, number | undefined> = {
  fontSize: across,
  lineHeight: across,
  borderWidth: across,
  paddingHorizontal: across,
  paddingLeft: across,
  paddingRight: across,
  marginHorizontal: across,
  marginLeft: across,
  marginRight: across,
  paddingVertical: down,
  paddingTop: down,
  paddingBottom: down,
  marginVertical: down,
  marginTop: down,
  marginBottom: down,
};

/** The style with the design's lengths fitted to this screen. A style must pass through here once only. */
export const scaled = <S extends object>(style: S): S =>
  Object.fromEntries(
    Object.entries(style).map(([name, value]) => {
      const factor = factors[name];
      return [name, factor !== undefined && typeof value === "number" ? value * factor : value];
    }),
  ) as S;

/** Between the edge of the screen and all that stands on it. */
export const MARGIN = 16;

/** On tablets forms, texts and sheets stand in the middle: as wide as the screen they are hard to read. */
export const COLUMN = { width: "100%", maxWidth: 640, alignSelf: "center" } as const;

type Styles = Record<string, ViewStyle | TextStyle | ImageStyle>;

/** Like StyleSheet.create, with the design's lengths fitted to this screen once. */
export const createStyles = <S extends Styles>(styles: S): S =>
  StyleSheet.create(Object.fromEntries(Object.entries(styles).map(([name, style]) => [name, scaled(style)])) as S);
