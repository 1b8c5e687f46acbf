import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

test("opens with an introduction, and never shows it twice", async ({ app }) => {
  await app.open();
  await app.sees("Private and secure");
  await app.taps("Get started");
  await app.reload();
  await expect(app.page.getByText("Private and secure")).toBeHidden();
});

test("changes theme and language at once and keeps them", async ({ app }) => {
  await app.open("GuidleLine");
  const title = app.page.getByRole("heading").first();
  const inLight = await title.evaluate((element) => getComputedStyle(element).color);
  await app.taps("Dark");
  await expect(title).not.toHaveCSS("color", inLight);
  await app.taps("Tiếng Việt");
  const chosen = app.page.getByRole("radio", { checked: true });
  await expect(chosen).toHaveText(["Vàng tối", "Tiếng Việt"]);
  await app.reload();
  await expect(chosen).toHaveText(["Vàng tối", "Tiếng Việt"]);
  await expect(title).not.toHaveCSS("color", inLight);
});

test("sets damaged data aside and says so", async ({ app }) => {
  await app.open();
  await app.taps("Get started");
  await app.reload();
  const damaged = '{"wallet":{"listWallet":[{"addr';
  await storedTexts(app.page, { "persist:tazmi": damaged });
  await app.reload();
  await app.sees("App data was damaged");
  await app.taps("Got it");
  const kept = await storedTexts(app.page);
  expect(Object.values(kept)).toContain(damaged);
});

test("asks again for code that does not arrive, and then leaves another try to its owner", async ({ app, page }) => {
  const code = "**/{shared,StartScreen}-*.js";
  await page.route(code, (route) => route.abort());
  await app.open();
  await app.sees("The app's code did not arrive");
  await page.unroute(code);

  const failed = new Set<string>();
  await page.route(code, (route) => {
    const address = route.request().url();
    return failed.has(address) ? route.continue() : failed.add(address) && route.abort();
  });
  await app.taps("Try again");
  await app.taps("Get started");
  await app.sees("Create new Tazmi wallet");
  expect(failed.size).toBeGreaterThan(1);
});

test("tells of a lost line, and starts anew once it is back", async ({ app, page, context }) => {
  await app.open();
  await page.waitForTimeout(1500);
  await context.setOffline(true);
  await app.sees("You are offline");
  const picture = page.locator("img").last();
  expect(await picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await app.taps("Try again");
  await app.sees("You are offline");
  await context.setOffline(false);
  await app.taps("Try again");
  await app.sees("Private and secure");
});

test("an update's new chain starts switched off, and the others stay as they were", async ({ app, page }) => {
  const chain = (name: string) => page.getByRole("switch", { name });
  const opensChains = async () => {
    await app.taps("Settings");
    await app.taps("Network Appearance");
  };
  await app.createsWallet();
  await opensChains();
  await expect(chain("BNB")).toBeChecked();
  for (const name of ["Polygon", "Fantom"]) {
    await expect(chain(name)).not.toBeChecked();
    await chain(name).click();
  }
  await page.waitForTimeout(500);

  // A page without the app, which would write over the change.
  await page.goto("/nowhere");
  const key = "persist:tazmi";
  const state = JSON.parse((await storedTexts(page))[key] ?? "");
  state.chain.chains = state.chain.chains.filter(({ chainId }: { chainId: number }) => chainId !== 250);
  state.chain.seen = state.chain.seen.filter((chainId: number) => chainId !== 250);
  await storedTexts(page, { [key]: JSON.stringify(state) });

  await app.open();
  await app.typesPin();
  await opensChains();
  await expect(chain("Polygon")).toBeChecked();
  await expect(chain("Fantom")).not.toBeChecked();
});

test("lives in the frame of a phone on a desktop", async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.goto("/");
  const phone = page.frameLocator("iframe");
  await phone.getByText("Private and secure").waitFor();
  expect(await page.locator("iframe").evaluate((frame) => frame.clientWidth)).toBe(375);
  expect(app.complaints).toEqual([]);
});
