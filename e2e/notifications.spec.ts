import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

test("messages name the wallet, lead into the app, and end with it", async ({ app, page, chain }) => {
  // The browser's own notifications cannot be tapped from here.
  await page.addInitScript(() => {
    const shown: object[] = [];
    class Notification {
      static permission = "granted";
      constructor(title: string) {
        shown.push(Object.assign(this, { title }));
      }
    }
    Object.assign(window, { Notification, shown });
  });
  const read = <T>(question: string) => page.evaluate<T>(question);

  await app.createsWallet();
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "[]");
  await expect.poll(() => chain.devices(address)).toHaveLength(1);

  const hears = (title: string, routeName: string) =>
    page.evaluate((detail) => dispatchEvent(new CustomEvent("push", { detail })), { title, data: { routeName } });

  // This screen edits a contact, and the message names none.
  await hears("Half a message", "EditContact");
  await read("shown.at(-1).onclick()");
  await expect.poll(() => app.complaints.splice(0)).toHaveLength(1);
  await app.sees("Total wallet value");

  await hears(`<${address}> was paid`, "ChooseWallet");
  expect(await read("shown.at(-1).title")).toBe("Main wallet was paid");
  await expect.poll(async () => (await storedTexts(page)).badge).toBe("1");
  await read("shown.at(-1).onclick()");
  await app.sees("Wallets");
  await expect.poll(async () => (await storedTexts(page)).badge).toBe("0");

  await app.reload();
  await app.taps("Restore Wallet");
  await app.taps("OK");
  await app.sees("Get started with Tazmi Wallet");
  await expect.poll(() => chain.devices(address)).toEqual([]);
});
