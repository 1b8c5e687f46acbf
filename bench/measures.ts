import { type Browser, chromium } from "@playwright/test";
import { findBrowser } from "../scripts/lib/browser.mjs";
import { SIMULATED } from "./chains";
import { middle } from "./middle";
import { skipPauses } from "./pauses";
import { measurePhone } from "./phone";
import { measureRefresh } from "./refresh";
import { measureSwap } from "./swap";
import { measureUnlock } from "./unlock";

const rounds = 11;

const ratio = (value: number, base: number) => `${(value / base).toFixed(2)} times`;

/** Addresses of the app and of the pages in bench/pages. */
interface Pages {
  app: string;
  word: string;
  rows: string;
  saving: string;
  refresh: string;
  keys: string;
}

type PhoneStarts = Parameters<typeof measurePhone>;

/** Everything that `npm run bench` prints, as lines of a name and a figure. */
export async function measure(pages: Pages, ...starts: PhoneStarts): Promise<[string, string | number][]> {
  const phone = await measurePhone(...starts);
  const browser = await chromium.launch({ executablePath: findBrowser() });
  try {
    const word: Visit[] = [];
    const app: Visit[] = [];
    // Taken in turns, so that a busy moment of the machine hits both.
    for (let round = 0; round < rounds; round++) {
      word.push(await visit(browser, pages.word, "Wallet"));
      app.push(await visit(browser, pages.app, "Get started"));
    }
    const wordPainted = middle(word.map(({ painted }) => painted));
    const rows = await resultOf<Rows>(browser, pages.rows);
    const saving = await resultOf<Record<"alone" | "withHistory" | "writes", number>>(browser, pages.saving);
    const refresh = await measureRefresh(pages.refresh);
    const keys: Keys[] = [];
    for (let round = 0; round < 5; round++) keys.push(await resultOf<Keys>(browser, pages.keys));
    const usual = (figure: keyof Keys) => middle(keys.map((result) => result[figure]));
    const few = await measureUnlock(browser, pages.app, 10);
    const many = await measureUnlock(browser, pages.app, 1000);
    return [
      ["Opening picture, to an app of one word", ratio(middle(app.map(({ painted }) => painted)), wordPainted)],
      ["First working screen, to an app of one word", ratio(middle(app.map(({ shown }) => shown)), wordPainted)],
      ["Opening picture on the phones' engine, to the same", ratio(phone.picture, 1)],
      ["First working screen there, to the same", ratio(phone.screen, 1)],
      ["PIN to 10 painted tokens, to an app of one word", ratio(few, wordPainted)],
      ["PIN to 1,000 tokens, to 10", ratio(many, few)],
      [`Rows of ${rows.all} redrawn by an unrelated change`, rows.unrelated],
      [`Rows of ${rows.all} redrawn by one new balance`, rows.oneBalance],
      [`Frames dropped while ${rows.all} rows pass by, of ${rows.frames}`, rows.dropped],
      ["Saving a change beside 5,000 transfers, to none", ratio(saving.withHistory, saving.alone)],
      ["Writes of the state while 100 balances arrive", saving.writes],
      [`Requests to refresh ${refresh.tokens} tokens on ${SIMULATED.length} chains`, refresh.requests],
      ["That refresh, to one plain read of each chain", ratio(refresh.refresh, refresh.plain)],
      ["Last digit to all swap routes, to the slowest market", ratio(await measureSwap(pages.app), 1)],
      ["A new wallet, to one EVM key of a common library", ratio(usual("create"), usual("plain"))],
      ["An imported wallet, to that key", ratio(usual("import"), usual("plain"))],
      ["Frames in a row that the first new wallet holds up", usual("halt")],
    ];
  } finally {
    await browser.close();
  }
}

type Rows = Record<"all" | "unrelated" | "oneBalance" | "frames" | "dropped", number>;
type Keys = Record<"create" | "import" | "plain" | "halt", number>;
type Visit = Awaited<ReturnType<typeof visit>>;

/** A first visit on a slow processor: milliseconds until something is painted, and until the text is there. */
async function visit(browser: Browser, address: string, text: string) {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await skipPauses(page);
  await page.goto(address, { waitUntil: "commit" });
  const find = (wanted: string) => document.body?.textContent?.includes(wanted) && performance.now();
  const found = await page.waitForFunction(find, text, { polling: "raf" });
  const shown = Number(await found.jsonValue());
  // The browser reports a paint a moment after it.
  const paint = await page.waitForFunction(() => performance.getEntriesByName("first-contentful-paint")[0]?.startTime);
  const times = { shown, painted: (await paint.jsonValue()) ?? Number.NaN };
  await page.close();
  return times;
}

/** What a page of its own has measured inside the browser. */
async function resultOf<Result>(browser: Browser, address: string): Promise<Result> {
  const page = await browser.newPage();
  await page.goto(address);
  return page.evaluate(() => (globalThis as unknown as { result: Promise<Result> }).result);
}
