import { buildConfig } from "~/platform/config";
import { Screen_Name } from "~/services/screenNames";

/** "Splash", unless a page parameter of a test build asks for another screen. */
export function firstRoute() {
  if (!buildConfig.hasTestSwitches || typeof location === "undefined") return Screen_Name.Splash;
  const wanted = new URLSearchParams(location.search).get("screen") ?? "";
  return Object.hasOwn(Screen_Name, wanted) ? wanted : Screen_Name.Splash;
}
