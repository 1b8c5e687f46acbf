import type { Locator } from "@playwright/test";
import { generateMnemonic } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import readQR from "jsqr";
import type { Hex } from "viem";
import { expect, test } from "./fixtures";

/** What a camera reads on the screen. */
async function scan(code: Locator) {
  const picture = (await code.screenshot()).toString("base64");
  const { pixels, width, height } = await code.evaluate(async (_element, base64) => {
    const image = new Image();
    image.src = `data:image/png;base64,${base64}`;
    await image.decode();
    const { width, height } = image;
    const canvas = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d");
    canvas?.drawImage(image, 0, 0);
    return { pixels: Array.from(canvas?.getImageData(0, 0, width, height).data ?? []), width, height };
  }, picture);
  return readQR(Uint8ClampedArray.from(pixels), width, height)?.data;
}

test("somebody finds a coin by its name, shows its code and is paid", async ({ app, chain, page }) => {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(generateMnemonic(wordlist));
  await app.finishesSetup();
  await app.sees("10 BNB");

  await app.taps("Receive");
  const search = page.getByPlaceholder("Enter asset name");
  // The market takes its time with the first text, and must not answer the second one with it.
  let isAnswered = false;
  await page.route(/query=usd$/, async (route) => {
    await page.waitForTimeout(1000);
    await route.continue();
    isAnswered = true;
  });
  await search.fill("usd");
  await search.fill("bnb");
  await app.sees("BNB Main Network");
  await expect.poll(() => isAnswered).toBe(true);
  await page.waitForTimeout(500);
  await expect(page.getByText("Tether USD")).toBeHidden();
  await app.taps("BNB Main Network");
  await app.sees("Receive BNB", "Only send BNB (BEP20) to this address.");

  const address = await scan(page.getByRole("img", { name: /^0x/ }));
  expect(address).toMatch(/^0x\w{40}$/);
  await chain.pays(address as Hex, ["2.5"], 56);
  const returns = async () => {
    for (const _screen of ["receive", "picker"]) await page.getByRole("button", { name: "Back" }).last().click();
  };
  await returns();
  await app.sees("12.5 BNB");

  // A new wallet hides this chain, but what comes there has to be seen.
  await app.taps("Receive");
  await search.fill("matic");
  await app.taps("Polygon Main Network");
  await app.sees("Receive MATIC");
  await returns();
  await app.sees("Total wallet value", "Polygon Main Network", "10 MATIC");
});
