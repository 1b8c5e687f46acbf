import { expect, test } from "./fixtures";

test("a wallet gets a face: a picture found by its name, then a photo", async ({ app, page }) => {
  await app.createsWallet();
  await app.open("AccountIdenticon");
  await page.getByPlaceholder("Enter keywords").fill(" milan ");
  await app.taps("AC Milan");
  const chosen = page.getByRole("radio", { checked: true });
  await expect(chosen).toHaveAccessibleName("AC Milan");

  const face = page.getByRole("button", { name: "Select avatar" }).locator("img");
  await app.open("DashBoard");
  await expect(face).toHaveAttribute("src", /ac_milan/);

  await app.open("AccountIdenticon");
  await app.taps("Choose from Gallery");
  const asked = page.waitForEvent("filechooser");
  await page.getByRole("dialog").getByRole("button", { name: "Choose from Gallery" }).click();
  await (await asked).setFiles("src/assets/images/hand.png");
  await expect(chosen).toHaveCount(0);
  await app.open("DashBoard");
  await expect(face).toHaveAttribute("src", /^blob:/);
});
