import type { Page } from "@playwright/test";
import { sandboxDapp } from "~/platform/config/sandbox";
import { withWallet } from "../sandbox/services/dapps";
import { openSite, opensPage } from "./dappPage";
import { expect, test } from "./fixtures";
import { changesStored } from "./storage";

/** The page in the wallet's browser. There is never more than one. */
const shown = (page: Page) => page.frameLocator("iframe");
const heading = (page: Page, name: string) => shown(page).getByRole("heading", { name });

test("pages open from the catalogue and by a search, go back and forth, and keep their tabs", async ({ app, page }) => {
  await app.createsWallet();
  await app.taps("Browser");
  await app.taps("Lemonade Stand");
  await expect(heading(page, "Lemonade Stand")).toBeVisible();
  await app.sees("lemonade.localhost");

  await app.taps("New Tab");
  await expect(heading(page, "Search the sandbox")).toBeVisible();
  await expect(app.button("Back")).toBeDisabled();
  await shown(page).getByRole("link", { name: "Lemonade Stand" }).click();
  await expect(heading(page, "Lemonade Stand")).toBeVisible();
  for (const goBack of [() => app.taps("Back"), () => page.evaluate(() => history.back())]) {
    await goBack();
    await expect(heading(page, "Search the sandbox")).toBeVisible();
    await app.taps("Forward");
    await expect(heading(page, "Lemonade Stand")).toBeVisible();
  }
  await app.taps("Menu");
  await app.taps("Favorite");

  await app.taps("Open Tabs 2");
  await app.button("Remove lemonade.localhost").click();
  await expect(page.locator("iframe")).toHaveCount(0);
  await app.taps("Done");
  await expect(heading(page, "Lemonade Stand")).toBeVisible();
  await expect(page.locator("iframe")).toHaveCount(1);

  await app.reload();
  await app.typesPin();
  await app.taps("Browser");
  await app.sees(sandboxDapp("lemonade"));
  await page.getByRole("tab", { name: "History" }).click();
  await app.sees("Today");
  await page.getByRole("tab", { name: "Open Tabs (1)" }).click();
  await app.taps(sandboxDapp("lemonade"));
  await expect(heading(page, "Lemonade Stand")).toBeVisible();

  // A look at the address field or the history is no way out, wherever the page was opened.
  await app.taps("Close");
  await opensPage(app, sandboxDapp("game"));
  await app.taps("game.localhost");
  await app.taps("Cancel");
  await app.sees("game.localhost");
  await app.taps("Menu");
  await app.taps("History");
  await app.taps("Back");
  await app.sees("game.localhost");
  await app.taps("Close");
  await expect(page.getByRole("tab", { name: "Open Tabs (2)" })).toBeVisible();
});

test("the Browser tab has all pages of the last three days, however many they are", async ({ app, page }) => {
  await app.createsWallet();
  const noon = new Date().setHours(12, 0, 0, 0);
  const history = Array.from({ length: 200 }, (_, at) => {
    const day = Math.floor(at / 50);
    const date = noon - day * 48 * 3600e3 - at * 1000;
    return { id: String(at), url: `https://page${at % 50}.day${day}.example`, date };
  });
  await changesStored(page, (text) => {
    const state = JSON.parse(text);
    return JSON.stringify({ ...state, browser: { ...state.browser, history } });
  });
  await app.open();
  await app.typesPin();

  await app.taps("Browser");
  await page.getByRole("tab", { name: "History" }).click();
  const last = page.getByText("page49.day2.example", { exact: true });
  await page.mouse.move(180, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(last).toBeInViewport({ timeout: 200 });
  }).toPass();
  await expect(page.getByText("day3.example")).toHaveCount(0);
});

test("a link opens a page over whatever is shown, which is there again when the page is left, also on a warning", async ({
  app,
  page,
}) => {
  await app.createsWallet();
  await app.taps("10 ETH");
  await app.sees("Received ETH");
  const follows = (url: string) =>
    page.evaluate(
      (detail) => dispatchEvent(new CustomEvent("link", { detail })),
      `dazizuriv://open?url=${encodeURIComponent(url)}`,
    );
  await follows("https://phishing.example/login");
  await app.sees("Warning");
  // Nobody has read it until it is answered.
  await app.leavesFor(6 * 3600);
  await app.typesPin();
  await app.sees("Warning");
  await app.taps("Cancel");
  await expect(page.locator("iframe")).toHaveCount(0);
  await follows(sandboxDapp("lemonade"));
  await expect(heading(page, "Lemonade Stand")).toBeVisible();
  // A double tap leaves one screen, not two.
  await app.button("Close").dblclick({ delay: 40 });
  await app.sees("Received ETH");
  await app.taps("Swap");
  await app.sees("Cross-chain");
  await app.button("Back").dblclick({ delay: 40 });
  await app.sees("Received ETH");
});

test("a page that cannot be reached says so, and gives way to the next one", async ({ app, page }) => {
  await app.createsWallet();
  await opensPage(app, "http://127.0.0.1:9/");
  await app.sees("An error has happened... Try again!");
  await app.taps("New Tab");
  await expect(heading(page, "Search the sandbox")).toBeVisible();
  await expect(page.getByText("An error has happened")).toBeHidden();

  // Not the tab's first page, but the one that has failed.
  const html = withWallet(`<head></head><body><a href="${sandboxDapp("game")}">To the game</a>`);
  const site = await openSite(html);
  await app.taps("Close");
  await opensPage(app, sandboxDapp("lemonade"));
  await expect(heading(page, "Lemonade Stand")).toBeVisible();
  await shown(page)
    .locator("body")
    .evaluate(`location.href = ${JSON.stringify(site.address)}`);
  await shown(page).getByText("To the game").click();
  await app.sees("game.localhost");
  site.close();
  await app.taps("Back");
  await app.sees("An error has happened... Try again!");
  const again = await openSite(html, site.port);
  await app.taps("Try again");
  await expect(shown(page).getByText("To the game")).toBeVisible();
  again.close();
});
