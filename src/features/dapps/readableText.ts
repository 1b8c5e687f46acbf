import { hex } from "@scure/base";

/** A text in hex stands for its bytes, any other one for itself. */
export const bytesOf = (message: string): string | Uint8Array =>
  /^0x([\da-f]{2})*$/i.test(message) ? hex.decode(message.slice(2).toLowerCase()) : message;

/** Signs that nobody sees, or that turn a text around: with them a page could write one thing and show another. */
const HIDDEN = /[\p{Cc}\p{Cf}\p{Co}\p{Cn}\u2028\u2029\u115f\u1160\u3164\uffa0]/gu;

/** The text with everything in it to be seen. Lines stay. */
export const plainText = (text: string) =>
  text.replace(/\r\n/g, "\n").replace(HIDDEN, (sign) => {
    // Families and flags are drawn of several pictures, joined by these.
    if (sign === "\n" || sign === "\t" || sign === "\u200d") return sign;
    return `⟨${sign.codePointAt(0)?.toString(16).toUpperCase().padStart(4, "0")}⟩`;
  });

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
