/*
 * Replaces the device's permission calls with mocks to check how `PermissionHelper` translates
 * their answers and when it lifts the app's lock.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { PermissionState } from "~/platform/permissions/api";
import { isBackgroundStateIgnored } from "~/services/stayUnlocked";
import { PermissionHelper } from "./permissions";

/**
 * Must be hoisted, because the mock factory below runs before ordinary constants exist.
 */
const device = vi.hoisted(() => ({ check: vi.fn(), request: vi.fn() }));
vi.mock("~/platform/permissions", () => ({ permissions: device }));

beforeEach(() => void vi.useFakeTimers());

// No answer counts as an error, not as a refusal.
test.each<[PermissionState | undefined, object]>([
  ["granted", { accept: true, blocked: false, error: false }],
  ["refused", { accept: false, blocked: false, error: false }],
  ["blocked", { accept: false, blocked: true, error: false }],
  [undefined, { accept: false, blocked: false, error: true }],
])("the device's answer %s", async (state, result) => {
  device.check.mockResolvedValue(state);
  expect(await PermissionHelper.checkPermission("camera")).toEqual(result);
});

test("the system's question does not lock the app, which it sends to the background", async () => {
  // Grants only if the flag is already set when the question is asked, so setting it afterwards
  // would fail the test.
  device.request.mockImplementation(async () => (isBackgroundStateIgnored() ? "granted" : "refused"));
  expect(await PermissionHelper.requestPermission("camera")).toMatchObject({ accept: true });
});
