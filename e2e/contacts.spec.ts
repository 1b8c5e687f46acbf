import { expect, test } from "./fixtures";

const friend = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const onSolana = "7EcDhSYGxXyscszYEp35KHN8vvw3svAuLKTzXwCFLtV";

test("the address book takes every address once, and forgets one only on a typed word", async ({ app, page }) => {
  await app.createsWallet();
  await app.taps("Settings");
  await app.taps("Contact");
  await app.taps("Add Contact");

  const add = async (name: string, address: string, refusal?: string) => {
    await page.getByPlaceholder("Contact name", { exact: true }).fill(name);
    await page.getByPlaceholder("Contact Address").fill(address);
    await page.getByRole("button", { name: "Add", exact: true }).click();
    if (!refusal) return expect(page.getByPlaceholder("Contact Address")).toBeHidden();
    await app.sees(refusal);
    await app.taps("OK");
  };
  await add(" ", friend, "Contact name not empty");
  await add("Mai", `${friend}0`, "Invalid Address");
  await add("Mai", friend);
  await app.taps("Add Contact");
  await add("Again", ` ${friend.toLowerCase()} `, "Address existed");
  await add("an", onSolana);

  // Capital letters come first.
  const names = page.getByText(/^(Mai|an)$/i);
  await expect(names).toHaveText(["Mai", "an"]);
  await page.getByPlaceholder("Enter contact name or address").fill("7ecdhs");
  await expect(names).toHaveText(["an"]);

  await names.click();
  await page.getByPlaceholder("Contact name", { exact: true }).fill("An");
  await app.taps("Edit");
  await expect(names).toHaveText(["An"]);
  await names.click();
  await app.taps("Delete contact");
  const word = page.getByRole("dialog").getByRole("textbox");
  await word.fill("remove");
  await app.taps("Continue");
  await app.sees("Error message");
  await word.fill(" delete ");
  await app.taps("Continue");
  await app.sees("Can not find any contact");
});
