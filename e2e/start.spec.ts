import { expect, test } from "./fixtures";
import { changesStored, storedTexts } from "./storage";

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

test("the Wallet tab follows a change of language that it has not seen", async ({ app, page }) => {
  await app.createsWallet();
  await app.sees("10 ETH", "10 BNB");
  for (const name of ["Settings", "Preference", "App language", "Tiếng Việt"]) await app.taps(name);
  await page.goBack();
  await app.sees("Ảnh đại diện");
  await page.goBack();
  await app.taps("Ví");
  await app.sees("Tổng giá trị ví");
  await expect(page.getByText("Total wallet value")).toBeHidden();
});

test("sets damaged data aside and says so", async ({ app, page }) => {
  await app.open();
  await app.taps("Get started");
  const damaged = await changesStored(page, () => '{"wallet":{"listWallet":[{"addr');
  await app.open();
  await app.sees("App data was damaged");
  await app.taps("Got it");
  expect(Object.values(await storedTexts(page))).toContain(damaged);
});

test("damaged data opens no wallet without its PIN, and takes none away", async ({ app, page }) => {
  await app.createsWallet();
  const nothing = { config: { firstUseApp: null }, wallet: { info: 7, listWallet: null, isSetupPincode: false } };
  for (const damage of [nothing, { security: null, wallet: null }, { chain: { chains: [null] }, contract: 1 }]) {
    await changesStored(page, (text) => JSON.stringify({ ...JSON.parse(text), ...damage }));
    await app.open();
    await app.sees("Welcome back");
    await app.typesPin("111111");
    await app.sees("Wrong passcode, try again!");
    await app.typesPin();
    await app.sees("App data was damaged");
    await app.taps("Got it");
    await app.sees("Total wallet value", "10 ETH");
  }
});

test("an app that breaks at every start can begin anew, with its wallets behind their lock", async ({ app, page }) => {
  await app.createsWallet();
  await app.taps("Settings");
  await app.taps("Security");
  await app.typesPin();
  await page.getByRole("switch", { name: "App lock" }).click();
  await page.waitForTimeout(500);
  await page.addInitScript(() => {
    const later = setTimeout;
    // The frame around all screens sets this timer when it is first drawn.
    const fragile = (run: () => void, ms = 0) => {
      if (ms === 2000 && !("isMended" in sessionStorage)) throw new Error("The frame breaks");
      return later(run, ms);
    };
    Object.assign(window, { setTimeout: fragile });
  });
  await page.reload();
  await app.sees("Something went wrong");
  await expect(page.getByRole("button", { name: "Begin anew" })).toBeHidden();
  await app.taps("Try again");
  await app.sees("Your wallets, contacts and open payments stay");
  await page.evaluate("sessionStorage.isMended = true");
  app.complaints.length = 0;
  await app.taps("Begin anew");
  await app.sees("Welcome back");
  await app.typesPin();
  await app.sees("Total wallet value", "10 ETH");
});

test("a start without a line waits for one", async ({ app, page }) => {
  await page.addInitScript(() => Object.defineProperty(navigator, "onLine", { value: false }));
  // The app asks whether at least its own page still answers.
  const home = ({ pathname }: URL) => pathname === "/";
  const losesLine = () =>
    page.route(home, (route) => (route.request().method() === "HEAD" ? route.abort() : route.continue()));

  await losesLine();
  await app.open();
  await app.taps("Try again");
  await app.sees("You are offline");
  await page.goBack();
  await app.sees("Private and secure");

  await page.unroute(home);
  await app.createsWallet();
  await losesLine();
  await app.reload();
  await app.sees("You are offline");
  await page.unroute(home);
  await app.taps("Try again");
  await app.typesPin();
  await app.sees("Total wallet value");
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
  // The runner's browser tells of it a moment before it cuts the line.
  const answers = () => fetch("/", { method: "HEAD" }).then(Boolean, () => false);
  await expect.poll(() => page.evaluate(answers)).toBe(false);
  await page.evaluate(() => dispatchEvent(new Event("offline")));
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
  await changesStored(page, (text) => {
    const state = JSON.parse(text);
    state.chain.chains = state.chain.chains.filter(({ chainId }: { chainId: number }) => chainId !== 250);
    state.chain.seen = state.chain.seen.filter((chainId: number) => chainId !== 250);
    return JSON.stringify(state);
  });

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

  // What is typed belongs to the app, after a reload of the page, too, and Space ticks a box.
  await page.reload();
  await phone.getByText("Private and secure").waitFor();
  for (const name of ["Get started", "Create new Tazmi wallet"]) {
    await phone.getByRole("button", { name }).focus();
    await page.keyboard.press("Enter");
  }
  await phone.getByRole("checkbox").focus();
  await page.keyboard.press("Space");
  await expect(phone.getByRole("checkbox")).toBeChecked();
  await phone.getByRole("button", { name: "Continue" }).click();
  for (const title of ["Set passcode to secure your wallet", "Confirm passcode"]) {
    await phone.getByText(title).waitFor();
    await page.keyboard.type("246810", { delay: 50 });
  }
  await phone.getByRole("button", { name: "Finish" }).click();
  await phone.getByText("Total wallet value").waitFor();
  await page.waitForTimeout(500);
  await page.reload();
  await phone.getByText("Welcome back").waitFor();
  await page.keyboard.type("246810", { delay: 50 });
  await phone.getByText("Total wallet value").waitFor();
  expect(app.complaints).toEqual([]);
});
