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

/** An error's text without anything that opens a wallet or an account. */
export const withoutSecrets = (text: string): string =>
  // Quotes first: a URL inside one would swallow the closing mark.
  withoutPhrases(text.replace(quoted, "$2[input]").replace(url, "[url]").replace(key, "[key]"));
