import { mkdirSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname } from "node:path";
import { Resvg } from "@resvg/resvg-js";
import sharp from "sharp";
import { source } from "./root.mjs";

const require = createRequire(import.meta.url);
const fonts = ["600SemiBold/BeVietnamPro_600SemiBold", "700Bold/BeVietnamPro_700Bold"].map((file) =>
  require.resolve(`@expo-google-fonts/be-vietnam-pro/${file}.ttf`),
);

/** Writes a drawing as a small PNG with a palette. The text fonts are given: without them letters come out blank. */
export async function writePicture(file, svg, width) {
  const drawn = new Resvg(svg, {
    fitTo: { mode: "width", value: width },
    font: { fontFiles: fonts, loadSystemFonts: false, defaultFontFamily: "Be Vietnam Pro" },
  });
  const png = sharp(drawn.render().asPng());
  const path = source(`assets/images/${file}.png`);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, await png.png({ palette: true, dither: 0, effort: 10, compressionLevel: 9 }).toBuffer());
}
