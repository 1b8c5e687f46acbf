import { expect, test, vi } from "vitest";
import { OS } from "~/platform/device/os";
import { links } from "~/platform/links";
import { createTestStore } from "~/store/testStore";
import { mayOpen, openNews } from "./newsRules";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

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

test("the system opens what is no link into this app, as long as it is on the web", async () => {
  await createTestStore({});
  const open = vi.spyOn(links, "open").mockResolvedValue(true);
  const own = `https://${OS.UniversalLinkHost}`;
  const pages = ["https://other.example/?a=100%", `${own}/news/1`, `${own}/100%`];
  const others = [`${own}/r?c=SANDY`, "dazizuriv://r?c=SANDY", "dazizuriv://nothing", "javascript:alert(1)"];
  for (const uri of [...pages, ...others]) openNews(uri);
  expect(open.mock.calls.flat()).toEqual(pages);
});
