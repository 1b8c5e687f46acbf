/*
 * Runs both sides of the biometrics, one on a pretended phone and one on a pretended browser
 * device. The native mocks read the shared `phone` object, which the tests change, and modules are
 * reset after each test so that `load` evaluates a side afresh.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Biometrics } from "./api";

/**
 * Hoisted because the vi.mock factories run before the file's ordinary constants exist. It doubles
 * as React Native's `Platform`.
 */
const phone = vi.hoisted(() => ({
  OS: "ios",
  level: 3,
  types: [1],
  answer: (): { success: boolean } => ({ success: true }),
}));

vi.mock("react-native", () => ({ Platform: phone }));
vi.mock("expo-local-authentication", () => ({
  AuthenticationType: { FINGERPRINT: 1, FACIAL_RECOGNITION: 2 },
  SecurityLevel: { BIOMETRIC_WEAK: 2, BIOMETRIC_STRONG: 3 },
  getEnrolledLevelAsync: async () => phone.level,
  supportedAuthenticationTypesAsync: async () => phone.types,
  // Looks `answer` up at each call, so a test can swap it after the module has loaded.
  authenticateAsync: async () => phone.answer(),
}));

const load = async (side: string): Promise<Biometrics> => (await import(side)).biometrics;

afterEach(() => {
  vi.unstubAllGlobals();
  vi.doUnmock("../config");
  vi.resetModules();
});

test.each([
  ["ios", 3, [1], "TouchID"],
  ["ios", 3, [1, 2], "FaceID"],
  ["android", 3, [1, 2], "Biometrics"],
  ["android", 2, [2], undefined], // a camera that a photograph can fool
  ["ios", 1, [2], undefined], // there is a sensor, but nobody has set it up
])("%s with security level %i and sensors %j offers %s", async (OS, level, types, name) => {
  Object.assign(phone, { OS, level, types });
  const biometrics = await load("./index.ts");
  expect(await biometrics.getBiometricType()).toBe(name);
  expect(await biometrics.ask("Unlock")).toBe(name ? "yes" : "no-sensor");
});

test("a prompt that fails in any way unlocks nothing", async () => {
  // With a level below 3, `ask` would end at "no-sensor" and never reach the prompt.
  Object.assign(phone, { OS: "ios", level: 3 });
  const biometrics = await load("./index.ts");
  phone.answer = () => ({ success: false });
  expect(await biometrics.ask("Unlock")).toBe("cancelled");
  phone.answer = () => {
    throw new Error("The prompt crashed");
  };
  expect(await biometrics.ask("Unlock")).toBe("cancelled");
});

test("a browser's pretended finger opens journeys, never the builds that people get", async () => {
  vi.stubGlobal("testDevice", { sensor: "TouchID", finger: "yes" });
  expect(await (await load("./index.web.ts")).ask("Unlock")).toBe("yes");

  // Without this the next import would return the cached module, and the config mock would go
  // unused.
  vi.resetModules();
  vi.doMock("../config", () => ({ buildConfig: { hasTestSwitches: false } }));
  const published = await load("./index.web.ts");
  expect(await published.getBiometricType()).toBeUndefined();
  expect(await published.ask("Unlock")).toBe("no-sensor");
});
