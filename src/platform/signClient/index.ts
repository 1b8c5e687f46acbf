import NetInfo from "@react-native-community/netinfo";
import { applicationId } from "expo-application";
import { Platform } from "react-native";

// The sign client asks these globals for the system, the app's id and the return of the network.
Object.assign(globalThis, { NetInfo, Platform, Application: { applicationId } });
