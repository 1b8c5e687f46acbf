import { expect, type Page } from "@playwright/test";
import type { Hex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import type { App } from "./app";

// What journeys with payments have in common.

export const newAddress = () => privateKeyToAddress(generatePrivateKey());

export const confirmation = (page: Page) => page.getByRole("dialog", { name: "Transfer confirm" });

/** A new wallet, once both chains have told what is in it. */
export async function begins(app: App) {
  await app.createsWallet();
  await expect(app.page.getByRole("button", { name: "1,000 USDT" })).toHaveCount(2);
}

/** Agrees to what the sheet shows and proves who they are. Gives the wallet that pays. */
export async function confirms(app: App): Promise<Hex> {
  await app.button("Send").click();
  const payer = await confirmation(app.page).getByText(/^0x/).first().textContent();
  await app.button("Confirm").click();
  await app.sees("Enter your passcode");
  await app.typesPin();
  return payer as Hex;
}

/** Opens the form of a coin or token, and enters whom to pay and how much. */
export async function fillsIn(app: App, asset: string, amount: string, receiver: string) {
  await app.opensSending(asset);
  await app.pastesReceiver(receiver);
  await app.typesAmount(amount);
}

export async function pays(app: App, amount: string, receiver: string) {
  await app.pastesReceiver(receiver);
  await app.typesAmount(amount);
  return confirms(app);
}

/** Back after Back, until nothing lies over the Wallet tab. */
export const goesHome = (app: App) =>
  expect(async () => {
    await app
      .button("Back")
      .click({ timeout: 1000 })
      .catch(() => {});
    await expect(app.page.getByText("Total wallet value")).toBeVisible({ timeout: 1000 });
  }).toPass();
