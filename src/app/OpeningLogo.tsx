/*
 * Draws the bundled logo at a fixed 200 by 200.
 */
import { Image } from "react-native";

export const OpeningLogo = () => (
  <Image source={require("~/assets/images/logo/opening.png")} style={{ width: 200, height: 200 }} />
);
