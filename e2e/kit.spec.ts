import type { Page } from "@playwright/test";
import { expect, test } from "./fixtures";

// The components as people meet them, on the sample screen.
test.beforeEach(({ app }) => app.open("GuidleLine"));

/** Until a sheet has arrived, a tap beside it counts as the second one on what opened it. */
const hasArrived = (page: Page) => expect(page.getByTestId("backdrop").locator("..")).toHaveCSS("opacity", "1");

test("a sheet keeps the keyboard, closes in every way people try, and gives the focus back", async ({ app, page }) => {
  const sheet = page.getByRole("dialog", { name: "A sheet of one's own" });
  const opener = page.getByRole("button", { name: "Own sheet" });

  await opener.click();
  const search = sheet.getByRole("textbox");
  await search.fill("abcd");
  await search.press("ArrowLeft");
  await search.pressSequentially("XY");
  await expect(search).toHaveValue("abcXYd");
  for (let presses = 0; presses < 4; presses++) await page.keyboard.press("Tab");
  await expect(sheet.locator(":focus")).toHaveCount(1);

  const pullDown = async () => {
    const box = await sheet.boundingBox();
    if (!box) return;
    await page.mouse.move(box.x + box.width / 2, box.y + 14);
    await page.mouse.down();
    await page.mouse.move(box.x + box.width / 2, box.y + 200, { steps: 8 });
    await page.mouse.up();
  };
  const ways = [
    () => page.keyboard.press("Escape"),
    () => page.mouse.click(100, 60),
    pullDown,
    () => page.evaluate(() => history.back()),
  ];
  for (const close of ways) {
    await close();
    await expect(sheet).toBeHidden();
    await expect(opener).toBeFocused();
    await app.taps("Own sheet");
    await expect(sheet).toBeInViewport({ ratio: 1 });
  }
});

test("an alert takes the keyboard, and a tap outside answers nothing", async ({ app, page }) => {
  await app.taps("Warning");
  const alert = page.getByRole("alertdialog", { name: "Delete this wallet?" });
  await expect(alert.getByRole("button")).toHaveText(["Keep it", "Delete"]);
  await expect(alert).toBeFocused();
  await expect(alert.getByRole("button", { name: "Delete" })).toBeEnabled();
  await page.keyboard.press("Shift+Tab");
  await expect(alert.getByRole("button", { name: "Delete" })).toBeFocused();
  await hasArrived(page);
  await page.mouse.click(100, 60);
  await expect(alert).toBeHidden();
});

test("long answers stand below each other, each on one line", async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await app.taps("Long words");
  const boxOf = (name: string) => page.getByRole("button", { name }).boundingBox();
  await expect(async () => {
    const [now, later] = [await boxOf("Sao lưu cụm từ ngay"), await boxOf("Nhắc tôi sau")];
    expect([now?.height, later?.height]).toEqual([44, 44]);
    expect(now?.y).toBeLessThan(later?.y ?? 0);
  }).toPass();
});

test("while something long runs, neither taps nor keys reach what lies below", async ({ page }) => {
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  const opener = page.getByRole("button", { name: "Waiting" });
  await opener.press("Enter");
  const cover = page.getByRole("progressbar", { name: "Please wait" });
  await expect(cover).toBeFocused();
  for (const key of ["Tab", "Enter", "Shift+Tab", "Enter"]) await page.keyboard.press(key);
  await expect(cover).toBeFocused();
  await page.clock.resume();
  await expect(cover).toBeHidden();
  await expect(opener).toBeFocused();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("a list loads more at its end and refreshes when it is pulled down", async ({ page }) => {
  const row = (text: string) => page.getByText(text, { exact: true });
  await row("Row 1").hover();
  await page.mouse.wheel(0, 1000);
  await expect(page.getByText(/^Row 2[1-9]$/).first()).toBeVisible();

  await page.mouse.wheel(0, -5000);
  await expect(row("Row 1")).toBeInViewport();
  // Rows are used again for others, and still Tab goes from one to the next.
  await page.keyboard.press("Tab");
  const places = (await page.getByText(/^Row \d+$/).allTextContents()).map((text) => Number(text.slice(4)));
  expect(places).toEqual(places.toSorted((one, other) => one - other));
  const box = await row("Row 1").boundingBox();
  if (!box) throw new Error("The first row is not there");
  await page.mouse.move(box.x, box.y);
  await page.mouse.down();
  await page.mouse.move(box.x, box.y + 200, { steps: 8 });
  await page.mouse.up();
  const refreshing = page.locator("[aria-busy=true]", { has: row("Row 1") });
  await expect(refreshing).toBeVisible();
  await expect(refreshing).toBeHidden();
});

test("a field says what is wrong once it is left, and shows an address in short", async ({ page }) => {
  const name = page.getByRole("textbox", { name: "Wallet name" });
  const complaint = page.getByText("A wallet needs a name");
  await name.fill("");
  await expect(complaint).toBeHidden();
  await name.blur();
  await expect(complaint).toBeVisible();
  await name.fill("Savings");
  await expect(complaint).toBeVisible();
  await name.blur();
  await expect(complaint).toBeHidden();

  const receiver = page.getByRole("textbox", { name: "Receiver" });
  await expect(receiver).toHaveValue("0x71C7...d8976F");
  await receiver.focus();
  await expect(receiver).toHaveValue("0x71C7656EC7ab88b098defB751B7401B5f6d8976F");
});

test("a switch is turned by its whole row, with a finger or a key", async ({ page }) => {
  const row = page.getByRole("switch", { name: "Unlock by fingerprint" });
  await expect(row).toBeChecked();
  await row.getByText("Instead of the PIN").click();
  await expect(row).not.toBeChecked();
  await row.press("Enter");
  await expect(row).toBeChecked();
});

test("a menu stands beside its control, whatever room is there", async ({ app, page }) => {
  const control = page.getByRole("button", { name: "Menu" });
  const menu = page.getByRole("dialog", { name: "Menu" });
  const choice = menu.getByRole("button", { name: "Settings" });
  for (const block of ["start", "end"] as const) {
    await control.evaluate((element, block) => element.scrollIntoView({ block }), block);
    await app.taps("Menu");
    await expect(choice).toBeInViewport({ ratio: 1 });
    const [near, from] = [await choice.boundingBox(), await control.boundingBox()];
    if (!near || !from) throw new Error("The menu is not there");
    const gap = Math.max(near.y - from.y - from.height, from.y - near.y - near.height);
    expect(gap).toBeGreaterThan(0);
    expect(gap).toBeLessThan(80);
    await hasArrived(page);
    await page.mouse.click(20, 400);
    await expect(menu).toBeHidden();
  }
});

test("on a small phone a long request scrolls, and its answers stay in reach", async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 480 });
  await app.taps("Request");
  const request = page.getByRole("dialog", { name: "Approve the transfer" });
  await expect(request.getByRole("button", { name: "Approve" })).toBeInViewport({ ratio: 1 });
  const fee = request.getByText("Gas fee");
  await expect(fee).not.toBeInViewport();
  await request.getByText("Swap for everybody").hover();
  await page.mouse.wheel(0, 1000);
  await expect(fee).toBeInViewport({ ratio: 0.9 });
});

test("what moves for ever rests where nobody sees it, and for people who want it still", async ({ app, page }) => {
  const moving = () =>
    page.evaluate(
      () =>
        document
          .getAnimations()
          .filter(({ effect, playState }) => playState === "running" && effect?.getTiming().iterations === Infinity)
          .length,
    );
  await app.taps("Dark Zorev Azi");
  await app.createsWallet();
  await expect.poll(moving).toBe(1);
  await app.taps("Settings");
  await expect.poll(moving).toBe(0);
  await app.button("Wallet").click();
  await expect.poll(moving).toBe(1);
  await page.emulateMedia({ reducedMotion: "reduce" });
  await expect.poll(moving).toBe(0);
});

test("Tab stops at nothing that a screen reader could not name", async ({ page }) => {
  const stops = page.locator("button, [tabindex='0']");
  expect(await stops.count()).toBeGreaterThan(20);
  await expect(stops.and(page.locator(":not([role])"))).toHaveCount(0);
});

test("whatever can be pressed is as large as a finger", async ({ page }) => {
  const pressable = page.locator("#root").getByRole("button").or(page.getByRole("switch")).or(page.getByRole("tab"));
  expect(await pressable.count()).toBeGreaterThan(20);
  const tooSmall = await pressable.evaluateAll((all) =>
    all
      .filter((one) => {
        const { width, height } = one.getBoundingClientRect();
        return Math.min(width, height) < 44;
      })
      .map((one) => one.getAttribute("aria-label") ?? one.textContent),
  );
  expect(tooSmall).toEqual([]);
});
