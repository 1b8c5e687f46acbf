import { hex } from "@scure/base";

/** A text in hex stands for its bytes, any other one for itself. */
export const bytesOf = (message: string): string | Uint8Array =>
  /^0x([\da-f]{2})*$/i.test(message) ? hex.decode(message.slice(2).toLowerCase()) : message;

/** The text of some bytes; nothing when they are none. */
export function textIn(bytes: Uint8Array): string | undefined {
  try {
    const text = new TextDecoder("utf-8", { fatal: true }).decode(bytes);
    // A digest can be valid text by chance, but hardly one without such signs.
    return /[\p{Cc}\p{Cn}\p{Co}]/u.test(text.replace(/[\n\r\t]/g, "")) ? undefined : text;
  } catch {
    return undefined;
  }
}
