import { Platform, type TextStyle } from "react-native";

const faces = {
  regular: "BeVietnamPro-Regular",
  medium: "BeVietnamPro-Medium",
  semiBold: "BeVietnamPro-SemiBold",
  bold: "BeVietnamPro-Bold",
} as const;
type Face = keyof typeof faces;

const weights = { regular: "400", medium: "500", semiBold: "600", bold: "700" } as const;

/**
 * A browser takes letters that our fonts lack, all Chinese ones, from a font of its own, and must be told how heavy.
 * Phones would look for a file of that weight instead.
 */
export const faceStyle = (face: Face): TextStyle => ({
  fontFamily: faces[face],
  ...(Platform.OS === "web" && { fontWeight: weights[face] }),
});

/** What a text is, how large within that, and how heavy. */
export interface TextRole {
  typo?: "caption" | "body" | "title" | "heading";
  heading?: "h1" | "h2" | "h3" | "h4" | "h5" | "h6";
  large?: boolean;
  medium?: boolean;
  small?: boolean;
  bold?: boolean;
  semiBold?: boolean;
  fontWeight?: TextStyle["fontWeight"];
  fontSize?: number;
  lineHeight?: number;
}

type Size = readonly [fontSize: number, lineHeight: number];
type Scale = { face: Face; plain: Size; large: Size; medium: Size; small: Size };

// Line heights leave room for the stacked accents of Vietnamese.
const roles: Record<NonNullable<TextRole["typo"]>, Scale> = {
  caption: { face: "regular", plain: [12, 18], large: [13, 20], medium: [12, 18], small: [11, 16] },
  body: { face: "regular", plain: [14, 22], large: [16, 24], medium: [14, 22], small: [13, 20] },
  title: { face: "bold", plain: [18, 26], large: [18, 26], medium: [16, 24], small: [14, 22] },
  heading: { face: "bold", plain: [24, 34], large: [32, 44], medium: [24, 34], small: [20, 28] },
};

const headings: Record<NonNullable<TextRole["heading"]>, Size> = {
  h1: [32, 44],
  h2: [28, 38],
  h3: [24, 34],
  h4: [20, 28],
  h5: [18, 26],
  h6: [16, 24],
};

function faceOf({ typo, heading, bold, semiBold, fontWeight, medium }: TextRole): Face {
  if (bold) return "bold";
  if (semiBold) return "semiBold";
  if (fontWeight) {
    const weight = fontWeight === "bold" ? 700 : fontWeight === "normal" ? 400 : Number(fontWeight);
    return weight >= 700 ? "bold" : weight >= 600 ? "semiBold" : weight >= 500 ? "medium" : "regular";
  }
  if (heading) return medium ? "medium" : "semiBold";
  if (typo === "body" && medium) return "medium";
  return typo ? roles[typo].face : "regular";
}

function sizeOf({ typo, heading, large, medium, small }: TextRole): Size {
  if (heading) return headings[heading];
  const role = roles[typo ?? "body"];
  return large ? role.large : medium ? role.medium : small ? role.small : role.plain;
}

/** Size, line height and face of a text, in design lengths. */
export function textStyleOf(role: TextRole): TextStyle {
  const [fontSize, lineHeight] = sizeOf(role);
  return {
    ...faceStyle(faceOf(role)),
    fontSize: role.fontSize ?? fontSize,
    // A text with a size of its own keeps the proportion, unless it names the line height too.
    lineHeight: role.lineHeight ?? (role.fontSize ? Math.round(role.fontSize * 1.45) : lineHeight),
  };
}
