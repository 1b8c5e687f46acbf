import { test as base } from "@playwright/test";
import { SANDBOX_URL } from "~/platform/config/sandbox";
import { App } from "./app";
import { Chain } from "./chain";

export const { expect } = base;

const { APP_URL = "", SANDBOX_URL: sandbox = "" } = process.env;

export interface Phone {
  platform: "android" | "ios";
}

/** `app` is the wallet as a person uses it, on a phone of its own; `chain` is the world around it. */
export const test = base.extend<Phone & { app: App; chain: Chain; journey: string }>({
  baseURL: APP_URL,
  platform: ["android", { option: true }],

  context: async ({ context, platform }, use) => {
    await context.addInitScript((testDevice) => Object.assign(window, { testDevice }), { platform });
    await use(context);
  },

  // The app looks for the sandbox where every build does; the browser leads it to the one that belongs to this run.
  launchOptions: [
    async ({ launchOptions }, use) => {
      const { host, port } = new URL(SANDBOX_URL);
      const rules = [host, `*.localhost:${port}`].map((wanted) => `MAP ${wanted} ${new URL(sandbox).host}`);
      const args = [`--host-resolver-rules=${rules.join(",")}`];
      await use({ ...launchOptions, args });
    },
    { scope: "worker" },
  ],

  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the pattern
  journey: async ({}, use, info) => use(`${info.testId}-${info.retry}`),
  userAgent: async ({ journey }, use) =>
    use(`Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome Mobile Journey/${journey}`),

  app: async ({ page }, use) => {
    const app = new App(page);
    await use(app);
    if (app.complaints.length) throw new Error(`The app complained:\n${app.complaints.join("\n")}`);
  },
  chain: async ({ journey }, use) => use(new Chain(sandbox, journey)),
});
