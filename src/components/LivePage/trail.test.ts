import { expect, test } from "vitest";
import { startTrail } from "./trail";

test("a frame goes back and forward among its own pages, and never further", () => {
  const trail = startTrail("http://a/");
  const ways = () => {
    const { url, canGoBack, canGoForward } = trail.place();
    return `${canGoBack ? "<" : ""}${url.replace("http://a/", "/")}${canGoForward ? ">" : ""}`;
  };
  trail.reach("http://a/home"); // The first address leads on to this one.
  expect(ways()).toBe("/home");
  expect(trail.step(-1)).toBeUndefined();

  trail.reach("http://a/1");
  trail.reach("http://a/1");
  trail.reach("http://a/2");
  expect(ways()).toBe("</2");

  expect(trail.step(-1)).toBe("http://a/1");
  trail.reach("http://a/2"); // A last word of the page that is left.
  expect(ways()).toBe("</1>");
  trail.reach("http://a/1");
  trail.reach("http://a/home"); // The browser's own Back.
  expect(ways()).toBe("/home>");

  trail.reach("http://a/3");
  expect(ways()).toBe("</3");
});
