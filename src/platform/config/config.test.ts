/*
 * Checks the build settings from two sides: the source text against the example environment file,
 * and the loaded values against stubbed variables.
 */
import { readFileSync } from "node:fs";
import { afterEach, expect, test, vi } from "vitest";

const read = (path: string) => readFileSync(new URL(path, import.meta.url), "utf8");

afterEach(() => {
  vi.unstubAllEnvs();
  vi.resetModules();
});

test("every setting is read under its own name and described for whoever builds the app", () => {
  // Group 1 is the setting's key, group 2 the variable's name after the prefix, with or without
  // `list(` around it.
  const settings = [...read("index.ts").matchAll(/([A-Z]\w+):\s*(?:list\(\s*)?process\.env\.EXPO_PUBLIC_(\w+)/g)];
  const described = [...read("../../../.env.example").matchAll(/^EXPO_PUBLIC_(\w+)=/gm)].map(([, name]) => name);
  expect(settings.map(([, name]) => name)).toEqual(settings.map(([, , variable]) => variable));
  // The two names written out here must be described as well, although they are no settings of
  // index.ts.
  expect(described.toSorted()).toEqual(["JOURNEY", "SANDBOX_URL", ...settings.map(([, name]) => name)].toSorted());
});

test("a setting points to the sandbox until it is given, and an empty one stays empty", async () => {
  vi.stubEnv("EXPO_PUBLIC_SANDBOX_URL", "http://127.0.0.1:9100");
  vi.stubEnv("EXPO_PUBLIC_ETHEREUM_CHAIN", "https://node.example");
  vi.stubEnv("EXPO_PUBLIC_API_URL", "");
  vi.stubEnv("EXPO_PUBLIC_BSC_PUBLIC_RPC", "https://a.example, https://b.example,");
  // Imported after the stubs, because the sandbox's address is fixed when its module loads.
  const { buildConfig } = await import(".");
  expect(buildConfig).toMatchObject({
    ETHEREUM_CHAIN: "https://node.example",
    API_URL: "",
    BSC_PUBLIC_RPC: ["https://a.example", "https://b.example"],
    POLYGON_CHAIN: "http://127.0.0.1:9100/rpc/137",
    POLKADOT_CHAIN: "ws://127.0.0.1:9100/rpc/-4",
  });
});
