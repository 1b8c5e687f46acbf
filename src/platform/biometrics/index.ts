import {
  AuthenticationType,
  authenticateAsync,
  getEnrolledLevelAsync,
  SecurityLevel,
  supportedAuthenticationTypesAsync,
} from "expo-local-authentication";
import { Platform } from "react-native";
import { attempt } from "../attempt";
import type { Biometrics } from "./api";

async function findType() {
  // Android's weaker class can be fooled with a photograph.
  if ((await getEnrolledLevelAsync()) < SecurityLevel.BIOMETRIC_STRONG) return undefined;
  if (Platform.OS === "android") return "Biometrics";
  const types = await supportedAuthenticationTypesAsync();
  return types.includes(AuthenticationType.FACIAL_RECOGNITION) ? "FaceID" : "TouchID";
}

export const biometrics: Biometrics = {
  getBiometricType: () => attempt(findType),
  ask: (promptMessage, cancelLabel) =>
    attempt(async () => {
      if (!(await findType())) return "no-sensor";
      const answer = await authenticateAsync({
        promptMessage,
        cancelLabel,
        biometricsSecurityLevel: "strong",
        // The way round the sensor is the wallet's own PIN, never the device's.
        disableDeviceFallback: true,
      });
      return answer.success ? "yes" : "cancelled";
    }, "cancelled"),
};
