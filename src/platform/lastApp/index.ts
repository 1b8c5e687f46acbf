import { BackHandler } from "react-native";

/** Puts this app behind the one that was open before. Only Android lets an app do that. */
export const backToLastApp = () => BackHandler.exitApp();
