import balancePicture from "~/assets/images/theme/dark_vaduz/balance-vaduz.png";
import dappBlack from "~/assets/images/theme/dark_vaduz/dapp/dapp-black.png";
import dappWhite from "~/assets/images/theme/dark_vaduz/dapp/dapp-white.png";
import balanceBackground from "~/assets/images/theme/dark_vaduz/image_background.png";
import balanceRing from "~/assets/images/theme/dark_vaduz/image_background_bound_logo.png";
import type { Theme } from "~/store/config/state";
import { type ThemeColors, themeColorSets } from "./colors";
import type { Picture } from "./images/appImages";

/** A theme with the pictures that belong to it. */
export interface ThemeRecord {
  name: "light" | "dark" | "vaduz_dark";
  colors: ThemeColors;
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

export const themeRecords: Record<Theme, ThemeRecord> = {
  light: { name: "light", colors: themeColorSets.light, style: { dapp: { background: dappWhite } } },
  dark: { name: "dark", colors: themeColorSets.dark, style: { dapp: { background: dappBlack } } },
  darkVaduz: {
    name: "vaduz_dark",
    colors: themeColorSets.darkVaduz,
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
