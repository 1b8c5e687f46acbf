import { defineConfig } from "@playwright/test";
import type { Phone } from "./e2e/fixtures";
import { findBrowser } from "./scripts/lib/browser.mjs";

const MINUTE = 60_000;

export default defineConfig<Phone>({
  testDir: "e2e",
  fullyParallel: true,
  // More of them at once are no faster: the cores are the limit.
  workers: "75%",
  // A busy machine is slow, not broken: this is for whatever hangs.
  timeout: 10 * MINUTE,
  globalTimeout: 50 * MINUTE,
  // Opening a backup takes a busy machine most of a minute.
  expect: { timeout: 2 * MINUTE, toPass: { timeout: 2 * MINUTE } },
  forbidOnly: Boolean(process.env.CI),
  // There a moment of a busy machine must not decide about a change. What needed a second try is counted all the same.
  retries: process.env.CI ? 1 : 0,
  outputDir: "test-results",
  // A few journeys also take the ways that the app has on iOS alone.
  projects: [{ name: "Android" }, { name: "iOS", grep: /@ios/, use: { platform: "ios" } }],
  use: {
    viewport: { width: 375, height: 812 },
    screenshot: "only-on-failure",
    actionTimeout: 2 * MINUTE,
    launchOptions: { executablePath: findBrowser() },
  },
  webServer: {
    command: "node scripts/journeys.mjs",
    wait: { stdout: /App at (?<app_url>\S+), sandbox at (?<sandbox_url>\S+)/ },
    timeout: 10 * MINUTE,
  },
});
