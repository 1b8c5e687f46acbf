import { hex } from "@scure/base";

/** A text in hex is decoded to its bytes; any other one is taken as it is. */
export const bytesOf = (message: string): string | Uint8Array =>
  /^0x([\da-f]{2})*$/i.test(message) ? hex.decode(message.slice(2).toLowerCase()) : message;

/** The text of some bytes; undefined when they are no text. */
export function textIn(bytes: Uint8Array): string | undefined {
  try {
    const text = new TextDecoder("utf-8", { fatal: true }).decode(bytes);
    // A digest can be valid text by chance, but hardly one without such signs.
    return /[\p{Cc}\p{Cn}\p{Co}]/u.test(text.replace(/[\n\r\t]/g, "")) ? undefined : text;
  } catch {
    return undefined;
  }
}
