/** A random whole number below n. Not for anything that must be hard to guess. */
export const randomIndex = (n: number) => Math.floor(Math.random() * n);

/** One of a service's keys, so that they share the load. A build may have fewer of them. */
export const drawKey = (keys: string[]) => keys[randomIndex(keys.length)] || (keys[0] ?? "");

/** The text in at most `length` characters, dots included. */
export const truncateString = (text: string, length = 15) =>
  text.length > length ? `${text.slice(0, length - 3)}...` : text;

export const capitalizeFirstLetter = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** "Tiền Điện Tử" → "tien dien tu" */
export const removeVietnameseTones = (text: string) =>
  text
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/đ/gi, "d")
    .toLowerCase();

/** The text whose UTF-8 bytes are given in hex. */
export function hexToAscii(hex: string): string {
  const pairs = hex.replace(/^0x/i, "").match(/../g) ?? [];
  return new TextDecoder().decode(Uint8Array.from(pairs, (pair) => Number.parseInt(pair, 16)));
}

const withoutScheme = (text: string) => text.replace(/^https?:\/\//, "");

/** Whether every part of the query, parts being joined by " ,", occurs in the text. An empty query finds nothing. */
export function searchText(query: string, text: string): boolean {
  if (!query) return false;
  const searched = withoutScheme(text).toLowerCase();
  return withoutScheme(query)
    .split(/\s,/)
    .every((part) => searched.includes(part.toLowerCase()));
}

// Agreed names that nothing in the app calls

const letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

export const makeid = (length = 30) => Array.from({ length }, () => letters[randomIndex(letters.length)]).join("");
export const makeID = () => makeid(62);
