import { expect, type Locator, type Page } from "@playwright/test";
import { hastenLogo } from "./opening";

/** Pages in the wallet's browser may have faults of their own. */
const isDapps = (place = "") => /\.localhost:|webpack-internal:/.test(place);

/** Keeps what the app says in passing: on a busy machine that is over before anybody looks for it. */
const keepToasts = (page: Page) =>
  page.addInitScript(() => {
    const told = new Set<string | null>();
    Object.assign(window, { told });
    new MutationObserver(() => {
      for (const toast of document.querySelectorAll("[role=status]")) told.add(toast.textContent);
    }).observe(document, { childList: true, characterData: true, subtree: true });
  });

/** Whether a button lies in reach and has not moved for a moment: what a press leads to has begun by then, and ended. */
async function isAtRest(button: Element) {
  const place = () => JSON.stringify(button.getBoundingClientRect());
  const before = place();
  await new Promise((done) => setTimeout(done, 80));
  const { x, y, width, height } = button.getBoundingClientRect();
  const touched = document.elementFromPoint(x + width / 2, y + height / 2);
  // Outside of the window there is nothing to touch: the runner scrolls there.
  return place() === before && width > 0 && !button.matches(":disabled") && (!touched || button.contains(touched));
}

/** The wallet in the words of somebody who uses it. */
export class App {
  /** What the app threw or wrote as an error while nobody looked. */
  readonly complaints: string[] = [];

  constructor(readonly page: Page) {
    page.on("pageerror", ({ stack, message }) => {
      if (!isDapps(stack)) this.complaints.push(stack ?? message);
    });
    page.on("console", (message) => {
      if (isDapps(message.location().url)) return;
      // A service that is down is the journeys' own doing.
      if (message.type() === "error" && !message.text().startsWith("Failed to load"))
        this.complaints.push(message.text());
    });
  }

  private isPrepared = false;

  /** Opens the app, or one of its sample screens, and waits until there is something to tap. */
  async open(screen?: string) {
    if (!this.isPrepared) for (const prepare of [hastenLogo, keepToasts]) await prepare(this.page);
    this.isPrepared = true;
    await this.page.goto(screen ? `/?screen=${screen}` : "/");
    await this.page.getByRole("button").first().waitFor();
  }

  async reload() {
    // The app writes its state a moment after a change; nobody is quicker than that.
    await this.page.waitForTimeout(500);
    await this.page.reload();
    await this.page.getByRole("button").first().waitFor();
  }

  async sees(...texts: string[]) {
    for (const text of texts) {
      const place = this.page.getByText(text).filter({ visible: true });
      // The runner's own waits look only every half second or second after a while.
      await expect.poll(() => place.count(), { message: `"${text}" is shown`, intervals: [50] }).toBeGreaterThan(0);
    }
  }

  /** In a toast, since the page was loaded. */
  async isTold(text: string) {
    const told = () => this.page.evaluate<string>("[...told].join('\\n')");
    await expect.poll(told, { message: `"${text}" is told` }).toContain(text);
  }

  /** The sheet or alert that lies over all else, or else the screens. */
  private get top() {
    return this.page.locator("#root, [aria-modal=true]").last();
  }

  async taps(name: string) {
    await this.tapsOn(this.top.getByRole("button", { name }).or(this.top.getByRole("radio", { name })).first());
  }

  /**
   * Looks first, as people do. A press shows before its screen leaves, and whoever looks for the next button at once may
   * find it there. The runner would then wait for that very button, which never comes back.
   */
  async tapsOn(button: Locator) {
    await this.waitsFor(button);
    await button.click();
  }

  /** Until it lies in reach and does not move any more. */
  waitsFor = (element: Locator) =>
    expect.poll(() => element.evaluate(isAtRest).catch(() => false), { intervals: [0] }).toBe(true);

  /** Presses Enter on a button and forgets to let it go. */
  async holdsEnterOn(name: string) {
    await this.button(name).focus();
    for (let times = 0; times < 40; times++) {
      await this.page.keyboard.down("Enter");
      await this.page.waitForTimeout(30);
    }
    await this.page.keyboard.up("Enter");
  }

  /** The button with exactly this name, on top of all others that have it. */
  button(name: string) {
    return this.top.getByRole("button", { name, exact: true }).last();
  }

  /** Gives a new PIN, then ends the set-up of the first wallet on the Wallet tab. */
  async finishesSetup() {
    for (const title of ["Set passcode to secure your wallet", "Confirm passcode"]) {
      await this.sees(title);
      await this.typesPin();
    }
    await this.taps("Finish");
    await this.sees("Total wallet value");
  }

  async typesPin(pin = "246810") {
    await this.tapsOn(this.button(pin.charAt(0)));
    // The pad stands still by now, and fingers know it.
    for (const digit of pin.slice(1)) {
      const box = await this.button(digit).boundingBox();
      if (!box) throw new Error(`There is no ${digit}`);
      await this.page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
    }
  }

  /** From the introduction to the button that creates the first wallet. */
  async agreesToTerms() {
    await this.open();
    await this.taps("Get started");
    await this.taps("Create new Tazmi wallet");
    await this.tapsOn(this.page.getByRole("checkbox"));
  }

  /** From the introduction to the Wallet tab. */
  async createsWallet() {
    await this.agreesToTerms();
    await this.taps("Continue");
    await this.finishesSetup();
  }

  /** In the list of wallets. */
  async deletesWallet(name: string) {
    const { page } = this;
    const wallet = page.getByRole("button", { name, exact: true });
    await wallet.hover();
    const box = await wallet.boundingBox();
    if (!box) throw new Error(`${name} is not there`);
    await page.mouse.down();
    await page.mouse.move(box.x, box.y + box.height / 2, { steps: 8 });
    await page.mouse.up();
    await page.getByRole("button", { name: "Delete" }).first().click();
    // An excited finger taps twice, and still means one wallet.
    await page.getByRole("dialog", { name: "Warning" }).getByRole("button", { name: "Done" }).dblclick();
  }

  /** From the Wallet tab. */
  async opensWalletSettings(name: string) {
    await this.page.getByRole("button", { name }).first().click();
    await this.page
      .getByRole("dialog", { name: "Wallets" })
      .getByRole("button", { name: `Settings: ${name}` })
      .click();
  }

  async importsWallet(phrase: string) {
    await this.taps("I already have a wallet");
    await this.taps("Private key");
    await this.page.getByPlaceholder("Seed phrase").fill(phrase);
    await this.page.getByRole("button", { name: "Import wallet" }).click();
  }

  /** The test network is for those who know where to tap. The app starts anew on it, and is unlocked. */
  async turnsToTestNetwork() {
    await this.taps("Settings");
    const version = this.page.getByText(/^\d+\.\d+\.\d+$/);
    for (let tap = 0; tap < 3; tap++) await version.click();
    await this.taps("Mainet");
    await this.taps("Testnet");
    await this.sees("Welcome back");
    await this.typesPin();
    await this.sees("Total wallet value");
  }

  /** From the Wallet tab and back to it, with these chains on it, or off if they were on. */
  async switchesChains(...chains: string[]) {
    await this.taps("Settings");
    await this.taps("Network Appearance");
    for (const name of chains) await this.page.getByRole("switch", { name }).click();
    await this.taps("Back");
    await this.button("Wallet").click();
  }

  /** Opens a chain's coin on the Wallet tab. Its header and its buttons have names of their own. */
  async opensCoin(chain: string, coin: string) {
    await this.tapsOn(this.page.getByRole("button", { name: new RegExp(`^${chain} .* ${coin}\\b`) }));
  }

  /** From the Wallet tab to the send screen of a coin or token. */
  async opensSending(asset: string) {
    await this.taps(asset);
    await expect(this.page.getByText("History", { exact: true })).toBeVisible();
    await this.tapsOn(this.button("Send"));
    await expect(this.page.getByText("Receive wallet")).toBeVisible();
  }

  /** Agrees to what the sheet shows, and proves who they are. */
  async confirmsPayment() {
    await this.tapsOn(this.button("Send"));
    await this.page.getByRole("dialog", { name: "Transfer confirm" }).waitFor();
    await this.tapsOn(this.button("Confirm"));
    await this.sees("Enter your passcode");
    await this.typesPin();
  }

  async pastesReceiver(receiver: string) {
    await this.page.evaluate((text) => navigator.clipboard.writeText(text), receiver);
    await this.tapsOn(this.button("Receive wallet"));
    await this.tapsOn(this.button("Paste from clipboard"));
  }

  async typesAmount(amount: string) {
    await this.page.getByPlaceholder("0", { exact: true }).fill(amount);
  }

  /** Timers of this length never end from now on: a slow machine must not run into what a journey holds up. */
  async stopsTimersOf(length: number) {
    await this.page.evaluate((stopped) => {
      const later = setTimeout;
      const patient = (run: () => void, ms = 0, ...rest: []) => later(run, ms === stopped ? 1e9 : ms, ...rest);
      Object.assign(window, { setTimeout: patient });
    }, length);
  }

  /** Makes the device slow: the next secrets take so many milliseconds each to open. */
  async opensSecretsAfter(...pauses: number[]) {
    await this.page.evaluate((left) => {
      const { subtle } = crypto;
      const decrypt = subtle.decrypt.bind(subtle);
      subtle.decrypt = async (...sealed) => {
        await new Promise((done) => setTimeout(done, left.shift()));
        return decrypt(...sealed);
      };
    }, pauses);
  }

  /** Puts the app out of sight. Its timers sleep until it is back. */
  async leavesFor(seconds: number, meanwhile = async () => {}) {
    const turns = (state: string) =>
      this.page.evaluate((value) => {
        Object.defineProperty(document, "visibilityState", { value, configurable: true });
        document.dispatchEvent(new Event("visibilitychange"));
      }, state);
    await turns("hidden");
    await meanwhile();
    const now = await this.page.evaluate(() => Date.now());
    await this.page.clock.setSystemTime(now + seconds * 1000);
    await turns("visible");
  }
}
