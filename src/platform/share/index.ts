import { Share as System } from "react-native";
import { attempt } from "../attempt";
import type { Share } from "./api";

export const share: Share = {
  text: (message, title) =>
    attempt(async () => {
      const { action } = await System.share({ message, title }, { subject: title, dialogTitle: title });
      return action === System.dismissedAction ? "cancelled" : "shared";
    }, "failed"),
};
