import { expect, test, vi } from "vitest";
import type { StoreVersion } from "./api";

const device = vi.hoisted(() => ({ platform: "ios", bundleId: "app.tazmi.wallet", appVersion: "1.9.1" }));
vi.mock("../device", () => ({ device }));

const stores = {
  ios: (version: string) => JSON.stringify({ results: [{ version, trackViewUrl: "https://store" }] }),
  android: (version: string) => `<script>data:[null,[[["${version}"]],[[[35]]]]</script>`,
};

test.each([
  ["ios", "1.10", true],
  ["android", "1.10", true],
  ["android", "2.0.0", true],
  ["ios", "1.9.1", false],
  ["ios", "1.9", false], // the store is still behind this version
] as const)("%s offering %s to 1.9.1: newer is %s", async (platform, version, isNewer) => {
  vi.resetModules();
  device.platform = platform;
  vi.stubGlobal("fetch", async () => new Response(stores[platform](version)));
  const { storeVersion }: { storeVersion: StoreVersion } = await import("./index.ts" as string);
  expect(await storeVersion.published()).toBe(version);
  expect(Boolean(await storeVersion.newer())).toBe(isNewer);

  vi.stubGlobal("fetch", async () => new Response("Not found", { status: 404 }));
  expect(await storeVersion.published()).toBeUndefined();
  if (platform === "android") return;
  vi.stubGlobal("fetch", async () => Response.json({ results: [] }));
  expect(await storeVersion.published()).toBeNull();
});
