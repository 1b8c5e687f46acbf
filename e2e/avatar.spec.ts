import { expect, test } from "./fixtures";

test("a wallet gets a face: a picture found by its name, then a photo", async ({ app, page }) => {
  await app.createsWallet();
  await app.open("AccountIdenticon");
  await page.getByPlaceholder("Enter keywords").fill(" milan ");
  await app.taps("AC Milan");
  await expect(page.getByRole("radio", { checked: true })).toHaveAccessibleName("AC Milan");

  const face = page.getByRole("button", { name: "Select avatar" }).locator("img");
  await app.open("DashBoard");
  await expect(face).toHaveAttribute("src", /ac_milan/);

  await app.taps("Select avatar");
  const asked = page.waitForEvent("filechooser");
  await app.taps("Choose from Gallery");
  await (await asked).setFiles("src/assets/images/hand.png");
  await expect(face).toHaveAttribute("src", /^blob:/);
});
