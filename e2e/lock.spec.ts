import type { Page } from "@playwright/test";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

/** The names of all that the secure store holds. */
const sealed = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((done) => {
        const opening = indexedDB.open("tazmi-secrets");
        opening.onsuccess = () => {
          const keys = opening.result.transaction("entries").objectStore("entries").getAllKeys();
          keys.onsuccess = () => done(keys.result);
        };
      }),
  );

/** Counts the frames since the latest return to the app in which somebody could read the text. */
async function watchFor(page: Page, text: string) {
  await page.evaluate((wanted) => {
    const isOnTop = (element: Element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    };
    let glimpses = 0;
    const look = () => {
      const places = [...document.querySelectorAll("div")].filter(({ textContent }) => textContent === wanted);
      if (places.some(isOnTop)) glimpses++;
      Object.assign(window, { glimpses });
      if (document.visibilityState === "visible") requestAnimationFrame(look);
    };
    document.addEventListener("visibilitychange", () => {
      glimpses = 0;
      if (document.visibilityState === "visible") look();
    });
  }, text);
  return () => page.evaluate<number>("glimpses");
}

test("locks behind an owner who stays away; only the PIN leads back to where they were", { tag: "@ios" }, async ({
  app,
  page,
}) => {
  await app.createsWallet();
  await app.taps("Settings");
  await app.taps("Security");
  await app.typesPin("111111");
  await app.sees("Wrong passcode, try again!");
  await app.typesPin();
  await app.taps("Auto-lock");
  await app.taps("If away for 1 minute");

  const lock = page.getByText("Welcome back");
  const glimpses = await watchFor(page, "If away for 5 hours");
  await app.leavesFor(50);
  await expect(lock).toBeHidden();
  await expect.poll(glimpses).toBeGreaterThan(0);
  await app.leavesFor(70);
  await expect(lock).toBeVisible();
  expect(await glimpses()).toBe(0);
  await page.goBack();
  await expect(lock).toBeVisible();
  await app.typesPin();
  await expect(lock).toBeHidden();
  await app.sees("If away for 5 hours");

  await app.taps("Back");
  await page.getByRole("switch", { name: "App lock" }).click();
  await expect(page.getByText("Change pin")).toBeHidden();
  // Without the lock, the start itself connects the wallet.
  const login = page.waitForRequest(/oauth2/);
  await app.reload();
  await app.sees("Total wallet value");
  await login;
});

test("locks behind an owner who leaves from a web page, which may have sent them for a minute", async ({
  app,
  page,
}) => {
  await app.createsWallet();
  await app.taps("Browser");
  await app.taps("Lemonade Stand");
  const title = page.frameLocator("iframe").getByRole("heading", { name: "Lemonade Stand" });
  await expect(title).toBeVisible();
  const lock = page.getByText("Welcome back");
  await app.leavesFor(50);
  await expect(title).toBeVisible();
  await expect(lock).toBeHidden();
  await app.leavesFor(70);
  await expect(lock).toBeVisible();
  await app.typesPin();
  await expect(lock).toBeHidden();
  await expect(title).toBeVisible();
});

test("Back leads past neither a new PIN nor the lock while their code is missing", async ({ app, page }) => {
  const code = /SetupPinCode|UnlockScreen/;
  const staysWithoutCode = async () => {
    await app.sees("The app's code did not arrive");
    await page.goBack();
    await page.waitForTimeout(500);
    await app.sees("The app's code did not arrive");
    await page.unroute(code);
    await app.taps("Try again");
  };
  await page.route(code, (route) => route.abort());
  await app.agreesToTerms();
  await app.taps("Continue");
  await staysWithoutCode();
  await page.route(code, (route) => route.abort());
  await app.finishesSetup();
  await app.leavesFor(5);
  await staysWithoutCode();
  await app.typesPin();
  await app.sees("Total wallet value");
});

test("the wallet is whole behind a lock that came while it was still sliding in", async ({ app, page }) => {
  await app.createsWallet();
  await app.leavesFor(5);
  await app.typesPin();
  await expect(page.getByText("Welcome back")).toBeHidden();
  await expect.poll(async () => (await page.getByRole("navigation").boundingBox())?.x).toBe(0);
});

test("what the app asks its owner waits behind the lock", async ({ app, page }) => {
  await app.createsWallet();
  await app.taps("Receive");
  const question = page.getByRole("alertdialog");
  await expect(question).toBeVisible();
  await app.leavesFor(5);
  await app.sees("Welcome back");
  await expect(question).toBeHidden();
  await app.typesPin();
  await expect(page.getByText("Welcome back")).toBeHidden();
  await expect(question).toBeVisible();
});

test("a question that comes up while its owner is away waits behind the lock", async ({
  app,
  chain,
  context,
  page,
}) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await app.createsWallet();
  await app.taps("Settings");
  await app.taps("Security");
  await app.typesPin();
  await app.taps("Auto-lock");
  await app.taps("If away for 1 minute");
  await app.taps("Back");
  await app.taps("Back");
  await app.button("Wallet").click();
  await app.opensSending("10 ETH");
  await app.pastesReceiver(`0x${"00".repeat(19)}ab`);
  await app.typesAmount("0.5");
  await app.button("Send").click();
  await expect(app.button("Confirm")).toBeVisible();
  const answer = { result: `0x${(10n ** 14n).toString(16)}` };
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_gasPrice", how: "lies", answer }] });
  // A price that has just been asked for holds for two seconds.
  await page.waitForTimeout(2500);
  await app.button("Confirm").click();
  const asksPrice = page.waitForRequest((request) => request.postData()?.includes("eth_gasPrice") ?? false);
  await page.route(/\/rpc\/1\b/, async (route) => {
    await new Promise((done) => setTimeout(done, 500));
    await route.continue();
  });
  await app.typesPin();
  await asksPrice;

  const question = page.getByRole("dialog", { name: "The network fee has risen" });
  await app.leavesFor(70, () => page.waitForTimeout(4000));
  await app.sees("Welcome back");
  await expect(question).toBeHidden();
  await app.typesPin();
  await question.getByRole("button", { name: "Confirm" }).click();
  await app.sees("Sent ETH", "-0.5 ETH");
});

test("a PIN serves the moment in which it is typed", async ({ app, context, page }) => {
  await app.createsWallet();
  // The app takes its time to start, and its owner looks elsewhere meanwhile.
  await page.addInitScript(() => {
    const later = setTimeout;
    Object.assign(window, { setTimeout: (run: () => void, ms = 0) => later(run, ms === 100 ? 1000 : ms) });
    const restless = setInterval(() => {
      const value = document.visibilityState === "visible" ? "hidden" : "visible";
      Object.defineProperty(document, "visibilityState", { value, configurable: true });
      document.dispatchEvent(new Event("visibilitychange"));
      if (value === "visible" && document.body?.textContent?.includes("Welcome back")) clearInterval(restless);
    }, 50);
  });
  await app.reload();
  await app.sees("Enter your passcode");
  // The wallet's keys take long to open.
  await app.opensSecretsAfter(0, 2000, 2000);
  await app.typesPin();
  await expect(page.getByRole("progressbar").first()).toBeVisible();
  await app.leavesFor(3600);
  // It let in the one who typed it, and not whoever comes an hour later.
  await expect(page.getByRole("img", { name: "0/6" })).toBeVisible();
  await app.typesPin();

  // Nor does the PIN of a return carry out the payment that was left before it was proven.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await app.opensSending("10 ETH");
  await app.pastesReceiver(`0x${"00".repeat(19)}aa`);
  await app.typesAmount("0.5");
  await app.button("Send").click();
  await app.button("Confirm").click();
  await app.leavesFor(3600);
  await page.waitForTimeout(600);
  await app.sees("Welcome back");
  await app.typesPin();
  await app.sees("Receive wallet", "10 ETH");
  // The lock has taken the wallet's key, and the unlock has brought it back.
  await app.button("Send").click();
  await app.button("Confirm").click();
  await app.typesPin();
  await app.sees("Sent ETH");
});

test("a changed PIN replaces the old one", async ({ app, page }) => {
  await app.createsWallet();
  await app.open("Security");
  await app.taps("Change pin");
  await app.typesPin("123");
  await expect(page.getByRole("img", { name: "3/6" })).toBeVisible();
  await page.getByRole("dialog").getByRole("button", { name: "Back" }).click();
  await app.taps("Change pin");
  await expect(page.getByRole("img", { name: "0/6" })).toBeVisible();
  await app.typesPin();
  await app.sees("Change passcode");
  await app.typesPin("135790");
  await app.sees("Confirm passcode");
  await app.typesPin("135791");
  await app.sees("Change passcode");
  for (const title of ["Change passcode", "Confirm passcode"]) {
    await app.sees(title);
    await app.typesPin("135790");
  }
  await app.sees("Total wallet value");
  await app.open();
  await app.typesPin();
  await app.sees("Wrong passcode, try again!");
  await app.typesPin("135790");
  await app.sees("Total wallet value");
});

test("a finger opens the app, and is asked again after an absence", async ({ app, page }) => {
  await page.addInitScript(() => Object.assign(window, { testDevice: { sensor: "FaceID", finger: "cancelled" } }));
  await app.agreesToTerms();
  await app.taps("Continue");
  await app.sees("Set passcode to secure your wallet");
  await app.typesPin();
  await app.sees("Confirm passcode");
  await app.typesPin();
  await page.getByRole("switch").click();
  await app.taps("Continue");
  await app.taps("Finish");
  await app.sees("Total wallet value");

  await app.reload();
  await app.sees("Enter your passcode");
  await page.evaluate("testDevice.finger = 'yes'");
  await app.leavesFor(1);
  await app.sees("Total wallet value");

  // Where it fails, the PIN stands behind it, and switching it on again takes the PIN in any case.
  await page.evaluate("testDevice.finger = 'cancelled'");
  await app.taps("Settings");
  await app.taps("Security");
  await app.typesPin();
  await app.sees("Auto-lock");
  await app.taps("Back");
  await page.evaluate("testDevice.finger = 'yes'");
  const finger = page.getByRole("switch", { name: "Face ID" });
  await finger.click();
  await expect(finger).not.toBeChecked();
  await finger.click();
  await app.typesPin();
  await expect(finger).toBeChecked();
});

test("says so while the device stores no secrets, and keeps no wallet that has no PIN", async ({ app, page }) => {
  await page.addInitScript(() => {
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (...entry) {
      if (this.name === "entries" && "isFull" in window) throw new DOMException("Full", "QuotaExceededError");
      return put.apply(this, entry);
    };
  });
  await app.agreesToTerms();
  await page.evaluate("isFull = true");
  await app.taps("Continue");
  await app.sees("Wallet generation failed");
  await page.evaluate("delete window.isFull");
  await app.taps("Try again");

  await app.sees("Set passcode to secure your wallet");
  await page.evaluate("isFull = true");
  await app.typesPin();
  await app.sees("Confirm passcode");
  await app.typesPin();
  await app.sees("This device could not store your passcode");
  expect(await sealed(page)).toHaveLength(2);
  await app.reload();
  await app.sees("Get started with Tazmi Wallet");
  await expect(page.getByRole("button", { name: "Back" })).toBeHidden();
  await expect.poll(() => sealed(page)).toEqual(["key"]);
});

test("a first wallet cannot be given up while its PIN is being stored", async ({ app, page }) => {
  await app.agreesToTerms();
  await app.taps("Continue");
  await app.sees("Set passcode to secure your wallet");
  await page.evaluate(() => {
    const { subtle } = crypto;
    const encrypt = subtle.encrypt.bind(subtle);
    subtle.encrypt = async (...open) => {
      await new Promise((done) => setTimeout(done, 1000));
      return encrypt(...open);
    };
  });
  const back = page.getByRole("button", { name: "Back", exact: true });
  await expect(back).toBeVisible();
  await app.typesPin();
  await app.sees("Confirm passcode");
  await app.typesPin();
  await expect(back).toBeHidden();
  await app.taps("Finish");
  await app.sees("Total wallet value");
});

test("a wallet can be made, and everything erased, while no service answers", async ({ app, page, chain }) => {
  await chain.weather({ troubles: [{ path: "", how: "down" }] });
  await app.createsWallet();
  const addresses = async () => {
    const [wallet] = JSON.parse((await storedTexts(page)).listWallet ?? "[{}]");
    return Object.keys(wallet).filter((field) => field.startsWith("address") && wallet[field]);
  };
  await expect.poll(addresses).toHaveLength(6);
  await app.reload();
  await app.taps("Restore Wallet");
  await app.taps("OK");
  await app.sees("Get started with Tazmi Wallet");
  // The key that sealed them, and nothing sealed.
  await expect.poll(() => sealed(page)).toEqual(["key"]);
  await app.reload();
  await app.sees("Get started with Tazmi Wallet");
});

test("wallets on the test network are forgotten by that network's services", async ({ app, page }) => {
  await page.addInitScript(() => Object.assign(window, { Notification: { permission: "granted" } }));
  await app.createsWallet();
  await app.taps("Settings");
  const version = page.getByText(/^\d+\.\d+\.\d+$/);
  for (let tap = 0; tap < 3; tap++) await version.click();
  await app.taps("Mainet");
  await app.leavesFor(1);
  await app.sees("Welcome back");
  // Before the lock nobody answers what was asked behind it.
  await expect(page.getByText("Testnet")).toBeHidden();
  await app.typesPin();
  await app.taps("Mainet");
  await app.taps("Testnet");
  await app.sees("Welcome back");

  const farewell = page.waitForRequest((request) => request.method() === "DELETE");
  // The main network wants services of its own.
  const restart = page.waitForEvent("load");
  await app.taps("Restore Wallet");
  await app.taps("OK");
  expect((await farewell).url()).toContain("/gateway-testnet/");
  await restart;
  await app.sees("Get started with Tazmi Wallet");
});
