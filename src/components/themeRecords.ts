/*
 * Gathers for each theme its colours, the gradient of the balance card and its pictures. The theme
 * in the store is the key: `useTheme` hands out the whole record, while `useColors` needs only the
 * colours and takes them from a second table, derived here from the records.
 */
import balancePicture from "~/assets/images/theme/dark_vaduz/balance-vaduz.png";
import dappBlack from "~/assets/images/theme/dark_vaduz/dapp/dapp-black.png";
import dappWhite from "~/assets/images/theme/dark_vaduz/dapp/dapp-white.png";
import balanceBackground from "~/assets/images/theme/dark_vaduz/image_background.png";
import balanceRing from "~/assets/images/theme/dark_vaduz/image_background_bound_logo.png";
import { type Theme, themes } from "~/store/config/state";
import { darkColors, lightColors, type ThemeColors } from "./colors";
import type { Picture } from "./images/appImages";

/** All that a theme decides. */
export interface ThemeRecord {
  /**
   * Not always the key: the record under `darkVaduz` is named `vaduz_dark`, so don't look records
   * up by it.
   */
  name: string;
  colors: ThemeColors;
  /** How its three colours lie on the balance card. */
  gradient: { angle: number; center: [number, number]; stops: number[] };
  /**
   * Both parts are optional. Only `darkVaduz` has `balance`, so a reader must cope without it.
   */
  style: {
    dapp?: { background: Picture };
    /** Behind the balance, the ring that turns on its card, what stands inside the ring, and a dark blur over the card. */
    balance?: {
      background_theme: Picture;
      image_background_bound_theme: Picture;
      theme_image: Picture;
      blur: boolean;
    };
  };
}

/**
 * The type demands a record for every `Theme`. In `darkVaduz` the spread of `darkColors` has to
 * come first, or it would undo the colours listed after it.
 */
export const themeRecords: Record<Theme, ThemeRecord> = {
  light: {
    name: "light",
    colors: lightColors,
    gradient: { angle: 83.5, center: [0.5, 0.6], stops: [0.01, 0.4958, 1] },
    style: { dapp: { background: dappWhite } },
  },
  dark: {
    name: "dark",
    colors: darkColors,
    gradient: { angle: 226.84, center: [0.3, 0.7], stops: [0.01, 0.532, 1] },
    style: { dapp: { background: dappBlack } },
  },
  darkVaduz: {
    name: "vaduz_dark",
    colors: {
      ...darkColors,
      balance_action_background: "#3F4B5333",
      header_action_background: "#27343E",
      toast_global_background: "#FF9050",
      text_toogle: "#FFFFFF",
      gradientTop: "#FFBA35",
      gradientMid: "#C90837",
      gradientBottom: "#9A0E17",
    },
    gradient: { angle: 226.84, center: [0.5, 0.6], stops: [0.01, 0.4958, 1] },
    style: {
      dapp: { background: dappBlack },
      balance: {
        background_theme: balanceBackground,
        image_background_bound_theme: balanceRing,
        theme_image: balancePicture,
        blur: true,
      },
    },
  },
};

/**
 * Built once at load, so a theme gives the same colours object on every read.
 */
export const themeColorSets = Object.fromEntries(
  themes.map((theme) => [theme, themeRecords[theme].colors]),
) as Readonly<Record<Theme, ThemeColors>>;
