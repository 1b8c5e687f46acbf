/*
 * Answers permission questions on a phone by looking up a pair of functions, one that checks and
 * one that asks, and turning the result into one of three states. A question that throws gives
 * undefined instead of a state.
 */
import { Camera } from "expo-camera";
import { getMediaLibraryPermissionsAsync, requestMediaLibraryPermissionsAsync } from "expo-image-picker";
import * as notifications from "expo-notifications";
import { Linking } from "react-native";
import { attempt } from "../attempt";
import { biometrics } from "../biometrics";
import type { Permission, PermissionState, Permissions } from "./api";

interface Answer {
  granted: boolean;
  canAskAgain: boolean;
}

/** iOS has no question for Face ID alone: the first use asks, and a refusal makes the sensor disappear. */
const faceID = async (): Promise<Answer> => ({ granted: !!(await biometrics.getBiometricType()), canAskAgain: false });

/**
 * Checking comes first in each pair and asking second. The methods below pick them by index, so
 * swapping a pair would make a mere check prompt the user.
 */
const questions: Record<Permission, [check: () => Promise<Answer>, request: () => Promise<Answer>]> = {
  camera: [Camera.getCameraPermissionsAsync, Camera.requestCameraPermissionsAsync],
  photos: [getMediaLibraryPermissionsAsync, requestMediaLibraryPermissionsAsync],
  faceID: [faceID, faceID],
  notifications: [notifications.getPermissionsAsync, notifications.requestPermissionsAsync],
};

const answer = (question: () => Promise<Answer>) =>
  attempt(async (): Promise<PermissionState> => {
    const { granted, canAskAgain } = await question();
    if (granted) return "granted";
    // Face ID without a sensor type has canAskAgain false, and so ends as "blocked".
    return canAskAgain ? "refused" : "blocked";
  });

export const permissions: Permissions = {
  check: (permission) => answer(questions[permission][0]),
  request: (permission) => answer(questions[permission][1]),
  openSettings: () => attempt(() => Linking.openSettings().then(() => true), false),
};
