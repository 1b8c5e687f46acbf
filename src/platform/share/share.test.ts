import { afterEach, expect, test, vi } from "vitest";
import type { Clipboard } from "../clipboard/api";
import type { Share } from "./api";

type Person = "sends it" | "closes the sheet" | "has nothing to share with";
const device = vi.hoisted(() => ({ person: "" as Person, copied: "" }));

const write = async (text: string) => {
  device.copied = text;
  return true;
};
vi.mock("expo-clipboard", () => ({ setStringAsync: write, getStringAsync: async () => device.copied }));
vi.mock("react-native", () => ({
  Share: {
    dismissedAction: "dismissed",
    share: async () => {
      if (device.person === "has nothing to share with") throw new Error("No such sheet");
      return { action: device.person === "closes the sheet" ? "dismissed" : "shared" };
    },
  },
}));

const browser = () => ({
  clipboard: { writeText: write, readText: async () => device.copied },
  share:
    device.person === "has nothing to share with"
      ? undefined
      : async () => {
          if (device.person === "closes the sheet") throw new DOMException("", "AbortError");
        },
});

afterEach(() => vi.unstubAllGlobals());

test.each<[string, string, Person, string]>([
  ["phone", "./index.ts", "sends it", "shared"],
  ["phone", "./index.ts", "closes the sheet", "cancelled"],
  ["phone", "./index.ts", "has nothing to share with", "failed"],
  ["browser", "./index.web.ts", "sends it", "shared"],
  ["browser", "./index.web.ts", "closes the sheet", "cancelled"],
  ["browser", "./index.web.ts", "has nothing to share with", "copied"],
])("%s (%s): a person who %s", async (_, side, person, answer) => {
  device.person = person;
  vi.stubGlobal("navigator", browser());
  const { share }: { share: Share } = await import(side);
  expect(await share.text("https://tazmi.example/r?c=1")).toBe(answer);
});

test.each(["../clipboard/index.ts", "../clipboard/index.web.ts"])("%s gives back what was copied", async (side) => {
  vi.stubGlobal("navigator", browser());
  const { clipboard }: { clipboard: Clipboard } = await import(side);
  device.copied = "";
  expect(await clipboard.read()).toBeUndefined();
  expect(await clipboard.write("0xabc")).toBe(true);
  expect(await clipboard.read()).toBe("0xabc");
});
