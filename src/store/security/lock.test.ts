/*
 * Takes the security reducer through each setting once and then through a wallet reset, to pin
 * down which values survive.
 */
import { expect, test } from "vitest";
import { resetWallet } from "../auth/actions";
import { checkDeviceSupportBiometric, setAppLock, setBiometricLock, setShowBalance, setTimeLock } from "./actions";
import { securityReducer } from "./reducer";
import { initialState } from "./state";

test("a wipe brings the lock back to its defaults and keeps what the device can do", () => {
  // Each action moves a field off its default, so a reset that forgot one would show up in the
  // last check.
  const changed = [
    setAppLock(false),
    setTimeLock(60_000),
    setBiometricLock(true),
    checkDeviceSupportBiometric(true),
    setShowBalance(),
  ].reduce(securityReducer, initialState);
  expect(changed).toEqual({
    appLock: false,
    autoLock: 60_000,
    biometric: true,
    deviceSupportBiometric: true,
    showBalance: false,
  });
  expect(securityReducer(changed, setShowBalance()).showBalance).toBe(true);
  expect(securityReducer(changed, resetWallet())).toEqual({ ...initialState, deviceSupportBiometric: true });
});
