import { hex } from "@scure/base";
import { plainText } from "~/core/plainText";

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

/** Letters that a screen draws at once. Ten times as many hidden ones, each written out, would stop it for many seconds. */
const MOST = 10_000;
const HALF = MOST / 2;

/** A text as it is shown, whatever is in it: of a very long one only both ends, and then `length` is that of the whole. */
export function shownText(text: string): { message: string; length?: number } {
  const plain = plainText(text.slice(0, MOST));
  if (text.length <= MOST && plain.length <= MOST) return { message: plain };
  const end = plainText(text.slice(-HALF)).slice(-HALF);
  return { message: `${plain.slice(0, HALF)}\n…\n${end}`, length: text.length };
}
