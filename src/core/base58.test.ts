/*
 * Compares the fast base 58 decoder with the library's, including leading zero bytes and lengths
 * on both sides of its shortcut, then bounds its time.
 */
import { base58 } from "@scure/base";
import { expect, test } from "vitest";
import { decodeBase58 } from "./base58";

test("a text of any length reads as in the library, and soon", () => {
  const bytes = Uint8Array.from({ length: 700 }, (_, at) => (at * 151) % 256);
  for (const zeros of [0, 1, 300, 700]) {
    const some = bytes.map((byte, at) => (at < zeros ? 0 : byte));
    for (const end of [700, 699, 400]) {
      const part = some.slice(0, end);
      expect(decodeBase58(base58.encode(part))).toEqual(part);
    }
  }
  // "0" is no base 58 digit, so the long text goes to the library, which throws.
  expect(() => decodeBase58(`${"z".repeat(400)}0`)).toThrow();

  const start = performance.now();
  expect(decodeBase58("z".repeat(400_000))).toHaveLength(292_900);
  expect(performance.now() - start).toBeLessThan(10_000);
});
