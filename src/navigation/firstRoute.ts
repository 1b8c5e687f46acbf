import { buildConfig } from "~/platform/config";

/** "Splash", unless a page parameter of a test build asks for the sample screen. */
export function firstRoute() {
  if (!buildConfig.hasTestSwitches || typeof location === "undefined") return "Splash";
  return new URLSearchParams(location.search).get("screen") === "GuidleLine" ? "GuidleLine" : "Splash";
}
