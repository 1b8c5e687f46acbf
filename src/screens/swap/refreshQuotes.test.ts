import { beforeEach, expect, test, vi } from "vitest";
import type { SwapQuote } from "~/features/swap/types";
import { type Ask, FRESH, keepQuotes, type Offers } from "./refreshQuotes";

const appState = vi.hoisted(() => ({ state: "active", current: () => appState.state }));
vi.mock("~/platform/appState", () => ({ appState }));

const route = (type: string) => ({ type }) as SwapQuote;
const [kyber, paraswap] = [route("kyber"), route("paraswap")];

/** Markets that answer when the test says so. */
function begin() {
  const asked: { question: string; finds: (routes: SwapQuote[]) => void; ends: (routes?: SwapQuote[]) => void }[] = [];
  const ask: Ask = (question, _signal, finds) =>
    new Promise((resolve, reject) => {
      asked.push({ question, finds, ends: (routes) => (routes ? resolve(routes) : reject(new Error())) });
    });
  let shown: Offers | undefined;
  const quotes = keepQuotes(ask, (offers) => {
    shown = offers;
  });
  return { quotes, asked, shown: () => shown, questions: () => asked.map(({ question }) => question) };
}
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  vi.useFakeTimers();
});

test("typing asks once, and a late answer to an earlier question changes nothing", async () => {
  const { quotes, asked, shown, questions } = begin();
  for (const question of ["1", "12", "123"]) {
    quotes.want(question, 300);
    await pass(200);
  }
  await pass(100);
  expect(questions()).toEqual(["123"]);
  expect(shown()).toMatchObject({ question: "123", routes: [], isLoading: true });

  quotes.want("5", 300);
  asked[0]?.finds([kyber]);
  await pass(300);
  asked[1]?.ends([paraswap]);
  asked[0]?.ends([kyber]);
  await pass(0);
  expect(shown()).toMatchObject({ question: "5", routes: [paraswap], isLoading: false });
});

test("the first routes show at once, and a silent market holds nobody up", async () => {
  const { quotes, asked, shown } = begin();
  quotes.want("1", 0);
  await pass(0);
  asked[0]?.finds([kyber]);
  expect(shown()).toMatchObject({ routes: [kyber], isLoading: true });
  await pass(1000);
  expect(shown()).toMatchObject({ routes: [kyber], isLoading: false });
  asked[0]?.ends([paraswap, kyber]);
  await pass(0);
  expect(shown()).toMatchObject({ routes: [paraswap, kyber], isLoading: false });
});

test("routes are renewed without a gap, and a chain that does not answer leaves none", async () => {
  const { quotes, asked, shown } = begin();
  quotes.want("1", 0);
  await pass(0);
  asked[0]?.ends([kyber]);
  await pass(FRESH);
  expect(asked).toHaveLength(2);
  expect(shown()).toMatchObject({ routes: [kyber], isLoading: false });
  asked[1]?.ends();
  await pass(0);
  expect(shown()).toMatchObject({ routes: [], isLoading: false });
});

test("nothing is asked while somebody decides or the app is away, and what is old by then is asked at once", async () => {
  const { quotes, asked } = begin();
  quotes.want("1", 0);
  await pass(0);
  asked[0]?.ends([kyber]);
  quotes.setHeld(true);
  await pass(FRESH - 1);
  quotes.setHeld(false);
  await pass(0);
  expect(asked).toHaveLength(1);

  quotes.setHeld(true);
  await pass(2 * FRESH);
  quotes.wake();
  await pass(0);
  expect(asked).toHaveLength(1);
  quotes.setHeld(false);
  await pass(0);
  expect(asked).toHaveLength(2);

  appState.state = "background";
  await pass(3 * FRESH);
  expect(asked).toHaveLength(2);
  appState.state = "active";
  quotes.wake();
  await pass(0);
  expect(asked).toHaveLength(3);

  // Another screen lies over this one, and the form behind it changes.
  quotes.setSeen(false);
  quotes.want("2", 300);
  await pass(3 * FRESH - 1);
  expect(asked).toHaveLength(3);
  quotes.setSeen(true);
  await pass(0);
  expect(asked.at(-1)?.question).toBe("2");

  quotes.stop();
  await pass(3 * FRESH);
  expect(asked).toHaveLength(4);
});
