import { expect, test } from "vitest";
import { withoutPhrases, withoutSecrets } from "./secrets";

const phrase = "legal winner thank year wave sausage worth useful legal winner thank yellow";
const key = "4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";
const solanaKey = "4fYNw3dojWmQ4dXtSGE9epjRGy9pFSx62YypT7avPYvA4fYNw3dojWmQ4dXtSGE9epjRGy9pFSx62YypT7av";

test.each([
  ["a phrase", `Invalid mnemonic: ${phrase}`, phrase.split(" ")],
  ["a numbered phrase with capitals", `1. Legal\n2. Winner\n3. Thank\n4. Year`, ["Legal", "Winner", "Year"]],
  ["a phrase with a typing error", phrase.replace("sausage", "sausige"), ["winner", "useful", "yellow"]],
  ["a private key", `bad key 0x${key}!`, [key.slice(0, 32)]],
  ["a Solana key", `bad key ${solanaKey}`, [solanaKey.slice(0, 32)]],
  [
    "an endpoint's key",
    "HTTP 401 at https://eth.example.com/v3/a1b2c3 (wss://u:pw@x.example/k9)",
    ["a1b2c3", "pw", "k9"],
  ],
  ["a relative URL's key", "GET /v1/txs?module=account&apikey=a1b2c3 failed", ["a1b2c3"]],
  ["a pairing link", "cannot pair wc:7f6e@2?relay-protocol=irn&symKey=a1b2c3", ["a1b2c3"]],
  ["quoted input", `Unexpected "12'34" and '5678' and \`9012\` and “3456”`, ["12", "5678", "9012", "3456"]],
  ["quoted JSON", String.raw`body "{\"pin\":\"123456\"}" refused`, ["123456"]],
  ["a quotation that was cut off", String.raw`Unexpected token in "123456\ `.trim(), ["123456"]],
])("%s does not leave the device", (_, text, secrets) => {
  const sent = withoutSecrets(text);
  for (const secret of secrets) expect(sent).not.toContain(secret);
});

test("what helps to find the fault stays", () => {
  const text = "IAppWallet - getBalanceWalletByChain -56 - Error: can't reach the node, it doesn't answer (code 503)";
  expect(withoutSecrets(text)).toBe(text);
  expect(withoutPhrases(`typed: ${phrase}, refused`)).toBe("typed: [words], refused");
});
