import { fontFiles } from "./files";

/**
 * Names the fonts to the browser, which fetches each when a text first needs it and draws that text in a system font
 * until then. An icon stays empty instead: its character means nothing in another font.
 */
export async function loadFonts(): Promise<void> {
  const style = document.createElement("style");
  style.textContent = Object.entries(fontFiles)
    .map(([family, file]) => {
      const meanwhile = family === "icomoon" ? "block" : "swap";
      // Each file is a weight of its own: the browser must not thicken it again.
      return `@font-face{font-family:"${family}";src:url("${file}");font-weight:1 1000;font-display:${meanwhile}}`;
    })
    .join("");
  document.head.append(style);
}
