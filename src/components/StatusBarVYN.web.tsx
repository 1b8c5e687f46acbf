/*
 * Writes the theme's main background into the page's theme-color tag while the screen has the
 * focus, and draws nothing itself. What `holdGround` returns is the effect's cleanup, so it runs
 * before a new colour is held and when the focus goes.
 */
import { useEffect } from "react";
import { holdGround } from "./statusBarGround";
import { useColors } from "./useColors";
import { useScreenFocused } from "./useScreenFocused";

/**
 * The tag is made once and then found again, so repeated calls leave a single one in the head.
 */
function paint(color: string) {
  let meta = document.querySelector<HTMLMetaElement>("meta[name=theme-color]");
  if (!meta) {
    meta = document.createElement("meta");
    meta.name = "theme-color";
    document.head.append(meta);
  }
  meta.content = color;
}

/** A phone's browser colours its own bar after the page. */
export function StatusBarVYN() {
  const { mainBackground } = useColors();
  const focused = useScreenFocused();

  useEffect(() => (focused ? holdGround(mainBackground, paint) : undefined), [focused, mainBackground]);

  return null;
}
