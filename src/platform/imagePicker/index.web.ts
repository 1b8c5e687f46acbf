import { attempt } from "../attempt";
import type { ImagePicker, Picture } from "./api";

/** A phone's browser offers its camera here; a computer shows its files either way. */
const pick = (source: "library" | "camera") =>
  new Promise<Picture | undefined>((done) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = "image/*";
    if (source === "camera") input.capture = "environment";
    input.onchange = () => {
      const file = input.files?.[0];
      done(file && { uri: URL.createObjectURL(file), name: file.name });
    };
    input.oncancel = () => done(undefined);
    input.click();
  });

/** Photographs are larger than the search needs, and it takes as long as they are large. */
const LONGEST_SIDE = 1200;

async function readQR(uri: string) {
  const picture = await createImageBitmap(await (await fetch(uri)).blob());
  const factor = Math.min(1, LONGEST_SIDE / Math.max(picture.width, picture.height));
  const [width, height] = [Math.round(picture.width * factor), Math.round(picture.height * factor)];
  const canvas = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d");
  if (!canvas) return undefined;
  canvas.drawImage(picture, 0, 0, width, height);
  const { default: search } = await import("jsqr");
  return search(canvas.getImageData(0, 0, width, height).data, width, height)?.data;
}

export const imagePicker: ImagePicker = {
  pick: (source) => attempt(() => pick(source)),
  readQR: (uri) => attempt(() => readQR(uri)),
};
