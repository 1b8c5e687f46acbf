/*
 * Runs `randomImprove` on small made-up wallets. Since its picks are random, the amounts are
 * chosen so that the result, or a bound on it, can be foretold. `held` and `output` build the
 * wallets from figures in ADA, and `choose` pays a single output.
 */
import { expect, test } from "vitest";
import { randomImprove } from "./coinSelection";
import type { Output, UtxoEntry } from "./outputs";
import { ada, assetsToValue } from "./values";

/**
 * The largest fee follows from these: 44 * 16384 + 155381 = 876277 lovelace.
 */
const rules = { minFeeA: 44n, minFeeB: 155381n, coinsPerUtxoSize: 4310n, maxTxSize: 16384 };
const TOKEN = "aa".repeat(28);

const address = new Uint8Array(57);
/**
 * `coin` is in ADA. Rounding is needed because lovelace must be a whole number.
 */
const output = (coin: number, tokens = 0): Output => ({
  address,
  amount: assetsToValue([
    { unit: "lovelace", quantity: String(Math.round(coin * 1e6)) },
    ...(tokens ? [{ unit: TOKEN, quantity: String(tokens) }] : []),
  ]),
});
const held = (...outputs: Output[]): UtxoEntry[] =>
  outputs.map((one, index) => ({ input: { transactionId: "", index }, output: one }));
const choose = (utxos: UtxoEntry[], paid: Output, limit = 20) => randomImprove(rules, utxos, [paid], limit);
const coins = (entries: UtxoEntry[]) => entries.map((entry) => Number(entry.output.amount.coin) / 1e6);

test("the selection covers what is paid, and room for the largest fee only while there is more to choose from", () => {
  const single = choose(held(output(10)), output(2));
  expect([single.input.length, single.change]).toEqual([1, ada(8_000_000n)]);
  // 0.876277 is the largest fee.
  expect(choose(held(output(2), output(2)), output(3.9)).input.length).toBe(2);
  // Both outputs together hold 3.9 ADA, and no candidate is left to add.
  expect(() => choose(held(output(2), output(1.9)), output(4))).toThrow("INPUTS_EXHAUSTED");
  expect(() => choose([], output(1))).toThrow("INPUTS_EXHAUSTED");
});

test("when random picks would be too many, the largest are taken", () => {
  const utxos = held(...Array.from({ length: 30 }, (_, at) => output(1 + at / 10)));
  // Hardly any other four would do.
  const { input, remaining } = choose(utxos, output(13.9), 4);
  // These hold 15 ADA, enough for 13.9 and the largest fee; the best three hold only 11.4.
  expect(coins(input).toSorted((a, b) => b - a)).toEqual([3.9, 3.8, 3.7, 3.6]);
  expect(input.length + remaining.length).toBe(30);
  // With more than the limit, room for the largest fee is kept to the last one.
  const all = coins(utxos).reduce((sum, one) => sum + one, 0);
  // All 30 hold 73.5 ADA, but 73 and the largest fee come to 73.876277.
  expect(() => choose(utxos, output(all - 0.5), 4)).toThrow("INPUTS_EXHAUSTED");
});

test("more is added until the change is about as much as what is paid, but never in large pieces", () => {
  for (let round = 0; round < 30; round++) {
    const utxos = held(...Array.from({ length: 12 }, () => output(3)), output(20), output(50));
    const { input, amount } = choose(utxos, output(10));
    const [first = 0] = coins(input);
    // One output of 20 or more already covers 10 ADA and the fee, and the improving step refuses
    // pieces of twice the payment or more.
    if (first < 20) expect(coins(input).filter((one) => one >= 20).length).toBeLessThanOrEqual(1);
    expect(Number(amount.coin)).toBeGreaterThanOrEqual(20e6);
  }
});

test("tokens are paid from outputs that hold them, and tokens in the change need ADA", () => {
  const paidInTokens = choose(held(output(5), output(2, 7), output(2, 3)), output(1.5, 9));
  // 9 tokens are more than either output holds, so both are spent: 7 + 3.
  expect(paidInTokens.amount.multiasset.get(TOKEN)).toBe(10n);
  // 2 ADA would do for the payment, but not for the output that takes the tokens back.
  const { change } = choose(held(output(2, 7), output(1.2), output(1.2)), output(1));
  // The output with the tokens alone would leave 1 ADA beside 7 tokens, so another 1.2 is added.
  expect(Number(change.coin)).toBeGreaterThan(1.15e6);
});
