import type { AccountState } from "./client";

/** The names that somebody has given to a token or a collectible: anybody can give any. */
export interface Metadata {
  name: string;
  symbol: string;
  /** Where the rest is written. */
  uri: string;
}

/** A kind and two keys stand before the texts. */
const TEXTS_AT = 65;

/** Nothing when there is none, or none that can be read. */
export function readMetadata(account: AccountState | undefined): Metadata | undefined {
  const data = account?.data;
  if (!data) return undefined;
  const view = new DataView(data.buffer, data.byteOffset, data.length);
  const texts: string[] = [];
  for (let at = TEXTS_AT; texts.length < 3; ) {
    if (at + 4 > data.length) return undefined;
    const end = at + 4 + view.getUint32(at, true);
    if (end > data.length) return undefined;
    texts.push(
      new TextDecoder()
        .decode(data.subarray(at + 4, end))
        .replace(/\0+$/, "")
        .trim(),
    );
    at = end;
  }
  const [name = "", symbol = "", uri = ""] = texts;
  return { name, symbol, uri };
}
