import { createContext, useContext, useEffect } from "react";
import { useSelector, useStore } from "react-redux";
import { setTheme } from "~/store/config/actions";
import type { RootState } from "~/store/types";
import { lightColors, type ThemeColors } from "./colors";
import { type ThemeRecord, themeColorSets, themeRecords } from "./themeRecords";

// A plain read, not a memoised selector: every text on screen asks this after every change of the store.
const storedTheme = (state: RootState) => state.config.theme;

const colorsOf = (theme: string): ThemeColors | undefined =>
  Object.hasOwn(themeColorSets, theme) ? themeColorSets[theme as keyof typeof themeColorSets] : undefined;

/** Colours that hold for one part of the app, whatever the theme. See `LightLook`. */
export const FixedColors = createContext<ThemeColors | undefined>(undefined);

/** The colours of the chosen theme. Redraws its component when the theme changes, and at no other time. */
export function useColors(): ThemeColors {
  const fixed = useContext(FixedColors);
  const theme = useSelector(storedTheme);
  const store = useStore<RootState>();
  const colors = colorsOf(theme);

  useEffect(() => {
    // Only the first component has to correct the store.
    if (!colors && !colorsOf(storedTheme(store.getState()))) store.dispatch(setTheme("light"));
  }, [colors, store]);

  return fixed ?? colors ?? lightColors;
}

/** The chosen theme with its pictures. */
export const useTheme = (): ThemeRecord => themeRecords[useSelector(storedTheme)] ?? themeRecords.light;
