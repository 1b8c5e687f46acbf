import { expect, test, vi } from "vitest";
import { links } from ".";

test("a browser opens addresses, but no script that would run beside the keys", async () => {
  const open = vi.fn();
  vi.stubGlobal("window", { open });
  for (const url of [
    "javascript:steal()",
    " JavaScript:steal()",
    "java\nscript:steal()",
    "data:text/html,x",
    "nonsense",
  ])
    expect(await links.open(url)).toBe(false);
  expect(open).not.toHaveBeenCalled();
  expect(await links.open("https://example.com/tx/1")).toBe(true);
  expect(open).toHaveBeenCalledWith("https://example.com/tx/1", "_blank", "noopener");
});
