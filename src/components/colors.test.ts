/*
 * Turns each theme's hex colours into luminances and these into contrast ratios, then requires a
 * minimum ratio for fixed pairs of names, for computed inks and for the tab bar.
 */
import { expect, test } from "vitest";
import { themes } from "~/store/config/state";
import { barColor, type ColorName, dangerInk, quietInk, raisedColors, successInk, warningInk } from "./colors";
import { themeColorSets } from "./themeRecords";

const channel = (value: number) => (value <= 0.03928 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
const light = (color: string) => {
  // Reads two digits each at 1, 3 and 5, so a colour has to be written #RRGGBB; white comes to 1,
  // black to 0.
  const [r = 0, g = 0, b = 0] = [1, 3, 5].map((at) => channel(Number.parseInt(color.slice(at, at + 2), 16) / 255));
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
};
/**
 * The lighter goes on top, so the order of arguments does not matter: black on white gives 1.05 /
 * 0.05 = 21.
 */
const contrast = (a: string, b: string) =>
  (Math.max(light(a), light(b)) + 0.05) / (Math.min(light(a), light(b)) + 0.05);

const pairs: [ink: ColorName, ground: ColorName][] = [
  ["text", "mainBackground"],
  ["text", "secondBackground"],
  ["textSub", "mainBackground"],
  ["textInBlock", "primary"],
  ["textButton", "secondBackgroundButton"],
  ["primary", "mainBackground"],
  ["description_modal_text", "mainBackground"],
  ["textBlack", "toast_global_background"],
];

// 4.5 is what the accessibility guidelines ask for small texts; 4.495 is what they round to it.
test.each(themes)("texts can be read in the theme %s, on its screens and on what lies over them", (theme) => {
  // A light set comes back from raisedColors unchanged; a dark one gets another mainBackground, so
  // its inks are measured again.
  for (const colors of [themeColorSets[theme], raisedColors(themeColorSets[theme])]) {
    const dim = pairs.filter(([ink, ground]) => contrast(colors[ink], colors[ground]) < 4.495);
    // Comparing the whole list makes a failure show every pair that is too faint.
    expect(dim).toEqual([]);
    for (const ink of [dangerInk, successInk, warningInk])
      expect(contrast(ink(colors), colors.mainBackground)).toBeGreaterThan(4.5);
    for (const ground of [colors.mainBackground, colors.setting_item_color, colors.secondBackground])
      expect(contrast(quietInk(colors), ground)).toBeGreaterThan(4.5);
  }
  const bar = barColor(themeColorSets[theme]);
  for (const ink of [quietInk(themeColorSets[theme]), themeColorSets[theme].primary])
    expect(contrast(ink, bar)).toBeGreaterThan(4.5);
});
