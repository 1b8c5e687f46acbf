import { expect, test } from "vitest";
import { OS } from "~/platform/device/os";
import { addressFor } from "./openPage";

const search = (words: string) => `${OS.DefaultURL}&q=${words}&ia=web`;

test.each([
  ["  App.Example/Path?Id=Ab ", "https://app.example/Path?Id=Ab"],
  ["HTTP://App.example/a", "HTTP://App.example/a"],
  ["10.0.0.1:8080", "https://10.0.0.1:8080"],
  ["https://app.example/?next=/swap&list=[1,2]", "https://app.example/?next=/swap&list=[1,2]"],
  ["tazmi", search("tazmi")],
  ["cats & dogs #1", search("cats%20%26%20dogs%20%231")],
  ["javascript:alert(1)", search("javascript%3Aalert(1)")],
  ["https://two words.example", search("https%3A%2F%2Ftwo%20words.example")],
  ["", search("")],
])("%j opens %s", (typed, address) => {
  expect(addressFor(typed)).toBe(address);
});
