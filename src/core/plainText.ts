/** Characters that are invisible or change the direction of a text: with them a text can look like another one. */
const HIDDEN = /[\p{Cc}\p{Cf}\p{Co}\p{Cn}\u2028\u2029\u115f\u1160\u3164\uffa0]/gu;

/** The text with everything in it to be seen. Lines stay. */
export const plainText = (text: string) =>
  text.replace(/\r\n/g, "\n").replace(HIDDEN, (sign) => {
    // Families and flags are drawn of several pictures, joined by these.
    if (sign === "\n" || sign === "\t" || sign === "\u200d") return sign;
    return `⟨${sign.codePointAt(0)?.toString(16).toUpperCase().padStart(4, "0")}⟩`;
  });

const NAMES = ["symbol", "name", "collectionName"] as const;

/** The record of a token or NFT without such characters in its texts. The same object when there were none. */
export function withPlainNames<Named extends Partial<Record<(typeof NAMES)[number], string>>>(named: Named): Named {
  const plain: Partial<Named> = {};
  for (const key of NAMES) {
    const text = named[key];
    if (typeof text === "string" && plainText(text) !== text) plain[key] = plainText(text) as Named[typeof key];
  }
  return Object.keys(plain).length ? { ...named, ...plain } : named;
}
