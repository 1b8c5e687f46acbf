import { type Browser, chromium } from "@playwright/test";
import { duration as logoTime } from "~/assets/animations/logoPicture";
import { findBrowser } from "../scripts/lib/browser.mjs";
import { SIMULATED } from "./chains";
import { measureRefresh } from "./refresh";

/** Pauses that the app makes on purpose, for the eye: they say nothing about its speed. */
const pauses = [1000, logoTime];
const rounds = 11;

const middle = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
const ratio = (value: number, base: number) => `${(value / base).toFixed(2)} times`;

/** Addresses of the app and of the pages in bench/pages. */
interface Pages {
  app: string;
  word: string;
  rows: string;
  saving: string;
  refresh: string;
}

/** Everything that `npm run bench` prints, as lines of a name and a figure. */
export async function measure(pages: Pages): Promise<[string, string | number][]> {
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
    const rows = await resultOf<{ all: number; unrelated: number; oneBalance: number }>(browser, pages.rows);
    const saving = await resultOf<{ alone: number; withHistory: number }>(browser, pages.saving);
    const refresh = await measureRefresh(pages.refresh);
    return [
      ["Opening picture, to an app of one word", ratio(middle(app.map(({ painted }) => painted)), wordPainted)],
      ["First working screen, to an app of one word", ratio(middle(app.map(({ shown }) => shown)), wordPainted)],
      [`Rows of ${rows.all} redrawn by an unrelated change`, rows.unrelated],
      [`Rows of ${rows.all} redrawn by one new balance`, rows.oneBalance],
      ["Saving a change beside 5,000 transfers, to none", ratio(saving.withHistory, saving.alone)],
      [`Requests to refresh ${refresh.tokens} tokens on ${SIMULATED.length} chains`, refresh.requests],
      ["That refresh, to one plain read of each chain", ratio(refresh.refresh, refresh.plain)],
    ];
  } finally {
    await browser.close();
  }
}

type Visit = Awaited<ReturnType<typeof visit>>;

/** A first visit on a slow processor: milliseconds until something is painted, and until the text is there. */
async function visit(browser: Browser, address: string, text: string) {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.addInitScript((skipped) => {
    const wait = window.setTimeout;
    const impatient = (work: () => void, time = 0) => wait(work, skipped.includes(time) ? 0 : time);
    Object.assign(window, { setTimeout: impatient });
  }, pauses);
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
