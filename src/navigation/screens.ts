import type { ComponentType } from "react";
import { NotHereYet } from "~/screens/notHereYet";
import { OfflineScreen } from "~/screens/start/OfflineScreen";
import { OnboardingScreen } from "~/screens/start/OnboardingScreen";
import { SplashVYNScreen } from "~/screens/start/SplashVYNScreen";
import { lazyScreen } from "./lazyScreen";

/** The screen of each route. What the first start needs is at hand, the rest arrives when it is opened. */
const screens: Record<string, ComponentType> = {
  Splash: SplashVYNScreen,
  Onboarding: OnboardingScreen,
  Offline: OfflineScreen,
  DashBoard: lazyScreen(() => import("./tabs")),
  GuidleLine: lazyScreen(() => import("~/screens/styleSample")),
};

export const screenOf = (route: string) => screens[route] ?? NotHereYet;
