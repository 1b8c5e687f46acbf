import { Linking } from "react-native";
import { attempt } from "../attempt";
import { lastRestart } from "../restart/lastRestart";
import type { Links } from "./api";

export const links: Links = {
  open: (url) => attempt(() => Linking.openURL(url).then(() => true), false),
  first: () =>
    attempt(async () => {
      // The system names the link after a restart, too, which would open its page or dapp once more.
      if (await lastRestart.isRecent()) return undefined;
      return (await Linking.getInitialURL()) ?? undefined;
    }),
  listen(heard) {
    const subscription = Linking.addEventListener("url", ({ url }) => heard(url));
    return () => subscription.remove();
  },
};
