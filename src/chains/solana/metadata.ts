import type { AccountState } from "./client";

/** The name and symbol of a token or a collectible. They are no proof: anyone can choose any. */
export interface Metadata {
  name: string;
  symbol: string;
  /** The address of the JSON document with the rest. */
  uri: string;
}

/** Before the texts there are a type byte and two keys. */
const TEXTS_AT = 65;

/** Undefined when it is missing or malformed. */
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
