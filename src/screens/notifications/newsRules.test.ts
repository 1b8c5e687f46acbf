import { expect, test } from "vitest";
import { mayOpen } from "./newsRules";

test.each([
  ["https://tazmi.example/news", true],
  ["HTTP://tazmi.example", true],
  ["dazizuriv://r?c=abc", true],
  ["javascript:alert(1)", false],
  ["file:///etc/passwd", false],
  ["tel:112", false],
  ["tazmi.example", false],
  ["", false],
])("a notice may open %j: %s", (uri, may) => {
  expect(mayOpen(uri)).toBe(may);
});
