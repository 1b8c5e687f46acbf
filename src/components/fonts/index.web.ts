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
      const face = `@font-face{font-family:"${family}";font-weight:1 1000;font-display:${meanwhile}`;
      // The signs of the rouble and of bitcoin are in Inter alone, and some systems have neither.
      const signs = `${face};src:url("${fontFiles["Inter-Medium"]}");unicode-range:U+20BD,U+20BF}`;
      return `${face};src:url("${file}")}${signs}`;
    })
    .join("");
  document.head.append(style);
}
