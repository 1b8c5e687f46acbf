import { useEffect } from "react";
import { useColors } from "./useColors";
import { useScreenFocused } from "./useScreenFocused";

/** A phone's browser colours its own bar after the page. */
export function StatusBarVYN() {
  const { mainBackground } = useColors();
  const focused = useScreenFocused();

  useEffect(() => {
    if (!focused) return;
    let meta = document.querySelector<HTMLMetaElement>("meta[name=theme-color]");
    if (!meta) {
      meta = document.createElement("meta");
      meta.name = "theme-color";
      document.head.append(meta);
    }
    meta.content = mainBackground;
  }, [focused, mainBackground]);

  return null;
}
