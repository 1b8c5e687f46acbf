import { wordlist } from "@scure/bip39/wordlists/english";

// Loaded only when something is about to leave the device: the word list is large.

const phraseWords = new Set(wordlist);

/**
 * Cuts runs of three recovery words and more. "Network error, try again" is one too: losing such a sentence costs less
 * than half a phrase that a typing error has split.
 */
export function withoutPhrases(text: string): string {
  const words = [...text.matchAll(/[a-z]+/gi)];
  let answer = "";
  let copied = 0;
  for (let first = 0, next = 0; first < words.length; first = next + 1) {
    for (next = first; phraseWords.has(words[next]?.[0].toLowerCase() ?? ""); next++);
    if (next - first < 3) continue;
    const [begin, end] = [words[first], words[next - 1]];
    answer += `${text.slice(copied, begin?.index)}[words]`;
    copied = (end?.index ?? 0) + (end?.[0].length ?? 0);
  }
  return answer + text.slice(copied);
}

// In double quotes, backticks, curly quotes, or single quotes that are no apostrophe. A missing end hides the rest.
const quoted = /(["`])(?:\\.|(?!\1)[^\\])*(?:\1|\\?$)|“[^”]*(?:”|$)|(^|\W)'(?:\\.|[^'\\])*(?:'|\\?$)/gs;
const url = /\b(?:[a-z][a-z\d+.-]*:\/\/|wc:)\S+|\?[\w.-]+=\S*/gi;
// Private keys and seeds, in hex as well as in base 58.
const key = /[a-z\d]{64,}/gi;

const prefixes = new Set(wordlist.map((word) => word.slice(0, 4)));
// Four letters tell the words apart, and some people write down no more.
const isPhraseWord = (word: string) => phraseWords.has(word) || (word.length === 4 && prefixes.has(word));

/** How many recovery words make a text count as a phrase: hardly any sentence has so many. */
const PHRASE_WORDS = 10;
/** How many typing errors there may be among them. */
const TYPING_ERRORS = 2;

/** Whether so many recovery words follow each other without anything between them. */
function isChained(letters: string, least: number): boolean {
  const chains = [0];
  for (let end = 1; end <= letters.length; end++) {
    const lengths = [3, 4, 5, 6, 7, 8].filter((length) =>
      phraseWords.has(letters.slice(Math.max(0, end - length), end)),
    );
    chains[end] = Math.max(0, ...lengths.map((length) => (chains[end - length] ?? 0) + 1));
    if (chains[end] === least) return true;
  }
  return false;
}

function hasPhrase(text: string, least: number): boolean {
  const runs = text.toLowerCase().match(/[a-z]+/g) ?? [];
  // "1st", "2nd": the endings of numbers do not count as words.
  const marks = runs.filter(({ length }) => length > 2).map((word) => Number(isPhraseWord(word)));
  let found = 0;
  return (
    marks.some((mark, at) => {
      found += mark - (marks[at - least - TYPING_ERRORS] ?? 0);
      return found >= least;
    }) || runs.some((letters) => isChained(letters, least))
  );
}

// 32 or 64 bytes in hex; 64 in base 58, as Solana's wallets write them, or as a list of numbers. No key has eight zeros in a
// row, and many ids of NFTs do.
const keys = [
  /(?<![a-z\d])(0x)?(?![a-f\d]*0{8})([a-f\d]{64}|[a-f\d]{128})(?![a-z\d])/i,
  /(?<![a-z\d])[1-9A-HJ-NP-Za-km-z]{80,90}(?![a-z\d])/,
  /(\b\d{1,3}\b[\s,]+){31}\d{1,3}\b/,
  /\b[xyz]prv[a-z\d]{90}/i,
];

export type Secret = "phrase" | "key";

/**
 * What of a wallet is in a text that the user has typed or pasted, however it is written: numbered, in capitals, with
 * line breaks, as a part of a web address. A transaction's hash looks like a key. `least`: so many recovery words make a
 * phrase.
 */
export function secretIn(typed: string, least = PHRASE_WORDS): Secret | undefined {
  const text = typed.normalize("NFKD").replace(/%[a-f\d]{2}/gi, " ");
  if (hasPhrase(text, least)) return "phrase";
  // A key that was copied from two lines is one all the same.
  return keys.some((key) => key.test(text) || key.test(text.replace(/\s/g, ""))) ? "key" : undefined;
}

/** An error's text without anything that opens a wallet or an account. */
export function withoutSecrets(text: string): string {
  // Quotes first: a URL inside one would swallow the closing mark.
  const left = withoutPhrases(text.replace(quoted, "$2[input]").replace(url, "[url]").replace(key, "[key]"));
  return secretIn(left) ? "[secret]" : left;
}
