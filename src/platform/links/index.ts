import { Linking } from "react-native";
import { attempt } from "../attempt";
import type { Links } from "./api";

export const links: Links = {
  open: (url) => attempt(() => Linking.openURL(url).then(() => true), false),
  first: () => attempt(async () => (await Linking.getInitialURL()) ?? undefined),
  listen(heard) {
    const subscription = Linking.addEventListener("url", ({ url }) => heard(url));
    return () => subscription.remove();
  },
};
