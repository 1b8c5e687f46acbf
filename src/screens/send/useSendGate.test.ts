import { expect, test, vi } from "vitest";
import { BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { storage } from "~/platform/storage";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { proofForPayments } from "./useSendGate";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const [on, off] = [true, false];

test.each([
  // asked for, app lock, unlock by biometrics, sensor
  [off, on, on, on, "none"],
  [on, off, off, on, "none"],
  [on, on, off, on, "pin"],
  [on, on, on, off, "pin"],
  [on, on, on, on, "biometrics"],
  [on, off, on, on, "biometrics"],
])("asked %s, lock %s, biometrics %s, sensor %s: %s", async (isAsked, appLock, biometric, sensor, proof) => {
  const state = {
    wallet: { info: { address: "0xA" } as WalletInfo },
    settingAccount: { transactionAuth: { "0xA": isAsked, "0xB": !isAsked } },
    security: { appLock, biometric, deviceSupportBiometric: sensor },
  };
  await createTestStore({ state });
  await (biometric ? storage.set(BIOMETRIC_KEY, "true") : storage.remove(BIOMETRIC_KEY));
  expect(await proofForPayments()).toBe(proof);
});
