import { defineConfig } from "@playwright/test";
import { findBrowser } from "./scripts/lib/browser.mjs";

export default defineConfig({
  testDir: "e2e",
  fullyParallel: true,
  // Journeys mostly wait, as people do.
  workers: "150%",
  // A busy machine is slow, not broken.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  // There a moment of a busy machine must not decide about a change. What needed a second try is named all the same.
  retries: process.env.CI ? 1 : 0,
  outputDir: "test-results",
  use: {
    viewport: { width: 375, height: 812 },
    screenshot: "only-on-failure",
    launchOptions: { executablePath: findBrowser() },
  },
  webServer: {
    command: "node scripts/journeys.mjs",
    wait: { stdout: /App at (?<app_url>\S+), sandbox at (?<sandbox_url>\S+)/ },
    timeout: 180_000,
  },
});
