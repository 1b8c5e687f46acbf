/*
 * Checks `isProofWanted` row by row: a payment wants a proof when the main wallet's own setting
 * asks for one and either lock is on.
 */
import { expect, test, vi } from "vitest";
import { storage } from "~/platform/storage";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { isProofWanted } from "./proofForPayments";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const [on, off] = [true, false];

test.each([
  // asked for, app lock, unlock by biometrics
  [off, on, on, false],
  [on, off, off, false],
  [on, on, off, true],
  [on, off, on, true],
])("asked %s, lock %s, biometrics %s: a payment wants a proof: %s", async (isAsked, appLock, biometric, isWanted) => {
  // 0xB holds the opposite setting, so a lookup under the wrong address turns the result around.
  const state = {
    wallet: { info: { address: "0xA" } as WalletInfo },
    settingAccount: { transactionAuth: { "0xA": isAsked, "0xB": !isAsked } },
    security: { appLock, biometric },
  };
  await createTestStore({ state });
  // `isLockOn` reads this key from storage, not `biometric` in the store, so the two have to
  // agree.
  await (biometric ? storage.set(BIOMETRIC_KEY, "true") : storage.remove(BIOMETRIC_KEY));
  expect(await isProofWanted()).toBe(isWanted);
});
