import { testDevice } from "../testDevice";
import type { Biometrics } from "./api";

// Browsers offer no sensor that we could trust with a wallet: the PIN does the work. Journeys pretend one.
export const biometrics: Biometrics = {
  getBiometricType: async () => testDevice().sensor,
  ask: async () => (testDevice().sensor ? (testDevice().finger ?? "cancelled") : "no-sensor"),
};
