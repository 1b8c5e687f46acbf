/*
 * Holds both uses of the word list and key patterns to examples: cutting secrets out of error
 * texts, and naming the kind of secret a typed text contains. The tables share one phrase and two
 * keys, and disguise them by case, numbering, line breaks or URL encoding. Both directions also
 * have harmless texts that must pass unchanged or give undefined.
 */
import { expect, test } from "vitest";
import { secretIn, withoutPhrases, withoutSecrets } from "./secrets";

/**
 * Twelve list words, two more than secretIn needs, so one misspelling still leaves 11.
 */
const phrase = "legal winner thank year wave sausage worth useful legal winner thank yellow";
const key = "4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";
/**
 * 84 base 58 characters, within the 80 to 90 that secretIn accepts.
 */
const solanaKey = "4fYNw3dojWmQ4dXtSGE9epjRGy9pFSx62YypT7avPYvA4fYNw3dojWmQ4dXtSGE9epjRGy9pFSx62YypT7av";

// The misspelt word splits the phrase into runs of 5 and 6, both long enough to be cut. Without
// spaces the phrase has exactly 64 letters, so the key pattern takes it.
test.each([
  ["a phrase", `Invalid mnemonic: ${phrase}`, phrase.split(" ")],
  ["a numbered phrase with capitals", `1. Legal\n2. Winner\n3. Thank\n4. Year`, ["Legal", "Winner", "Year"]],
  ["a phrase with a typing error", phrase.replace("sausage", "sausige"), ["winner", "useful", "yellow"]],
  ["a phrase in one piece", `bad phrase ${phrase.replaceAll(" ", "")}`, ["winner", "yellow"]],
  ["a private key", `bad key 0x${key}!`, [key.slice(0, 32)]],
  ["a Solana key", `bad key ${solanaKey}`, [solanaKey.slice(0, 32)]],
  ["a node's key", "HTTP 401 at https://eth.example.com/v3/a1b2c3 (wss://u:pw@x.example/k9)", ["a1b2c3", "pw", "k9"]],
  ["a relative URL's key", "GET /v1/txs?module=account&apikey=a1b2c3 failed", ["a1b2c3"]],
  ["a pairing link", "cannot pair wc:7f6e@2?relay-protocol=irn&symKey=a1b2c3", ["a1b2c3"]],
  ["quoted input", `Unexpected "12'34" and '5678' and \`9012\` and “3456”`, ["12", "5678", "9012", "3456"]],
  ["quoted JSON", String.raw`body "{\"pin\":\"123456\"}" refused`, ["123456"]],
  ["a quotation that was cut off", String.raw`Unexpected token in "123456\ `.trim(), ["123456"]],
])("%s does not leave the device", (_, text, secrets) => {
  const sent = withoutSecrets(text);
  // Fragments are looked for, so a secret that is only partly removed fails too.
  for (const secret of secrets) expect(sent).not.toContain(secret);
});

test("what helps to find the fault stays", () => {
  // The apostrophes follow letters, so they open no quotation.
  const text = "IAppWallet - getBalanceWalletByChain -56 - Error: can't reach the node, it doesn't answer (code 503)";
  expect(withoutSecrets(text)).toBe(text);
  expect(withoutPhrases(`typed: ${phrase}, refused`)).toBe("typed: [words], refused");
});

const words = phrase.split(" ");
/**
 * 64 values from 0 to 255, as a key's bytes are listed.
 */
const numbers = Array.from({ length: 64 }, (_, at) => (at * 37) % 256);

// The NFT id has 64 hex digits like a key, and only its run of zeros rules it out.
test.each([
  ["phrase", phrase],
  ["phrase", `my wallet: ${phrase.replace("sausage", "sausige")} does not open`],
  ["phrase", words.map((word, at) => `${at + 1}. ${word.toUpperCase()}`).join("\n")],
  ["phrase", words.map((word, at) => `${at + 1}st ${word}`).join(";")],
  ["phrase", words.map((word) => word.slice(0, 4)).join(" ")],
  ["phrase", words.join(".")],
  ["phrase", words.join("")],
  ["phrase", `https://search.example/?q=${encodeURIComponent(words.join("\n"))}`],
  ["phrase", `https://search.example/?q=${words.join("+")}`],
  ["key", key],
  ["key", ` 0x${key.toUpperCase()}\n`],
  ["key", `${key.slice(0, 40)}\n${key.slice(40)}`],
  ["key", solanaKey],
  ["key", JSON.stringify(numbers)],
  [undefined, "how can I send some of my tokens to another wallet when the network is busy and the fee is high"],
  [undefined, "0x495f947276749ce646f68ac8c248420045cb7b5e000000000000010000000001"],
  [undefined, "0x9858EfFD232B4033E47d90003D41EC34EcaEda94"],
  [undefined, "GjJyeC1r2RgkuoCWMyPYkCWSGSGLcz266EaAkLA27AhL"],
  [
    undefined,
    "addr1qy8ac7qqy0vtulyl7wntmsxc6wex80gvcyjy33qffrhm7sh927ysx5sftuw0dlft05dz3c7revpf7jx0xnlcjz3g69mq4afdhv",
  ],
])("%s: %j", (kind, text) => {
  expect(secretIn(text)).toBe(kind);
});
