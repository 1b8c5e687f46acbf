import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { answersWithin } from "~/core/async";
import { otherProviders } from "./chooseNode";
import type { EvmProvider } from "./provider";
import { askOthers, unlessStuck, withoutStuck } from "./secondOpinions";

vi.mock("./chooseNode", () => ({ otherProviders: vi.fn(), MOST_OPINIONS: 3 }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

interface Fake {
  /** Milliseconds; without them it never answers. */
  after?: number;
  isDown?: boolean;
  isStuck?: boolean;
}

/** A node that answers with its own name. */
function node(url: string, { after, isDown, isStuck = false }: Fake) {
  const ask = vi.fn(async () => {
    if (isDown) throw new Error("Down");
    await new Promise((done) => after !== undefined && setTimeout(done, after));
    return url;
  });
  return { chainId: 1, url, ask, isStuck: async () => isStuck } as unknown as EvmProvider;
}

const quick = { after: 50 };
const slow = { after: 2500 };
const old = { after: 50, isStuck: true };

/** Who is heard within three seconds, who is asked at all, and how long that takes. */
async function ask(own: Fake, others: Record<string, Fake>) {
  const provider = node("own", own);
  const all = Object.entries(others).map(([url, fake]) => node(url, fake));
  vi.mocked(otherProviders).mockReturnValue([...all]);
  const start = Date.now();
  const asking = answersWithin(
    3000,
    askOthers(provider, async () => true),
  ).then(async (heard) => {
    const ms = Date.now() - start;
    const counting = await withoutStuck([{ provider }, ...heard]);
    return { counts: counting.map((one) => one.provider.url).join(" "), ms };
  });
  await vi.advanceTimersByTimeAsync(4000);
  const asked = all.filter((one) => vi.mocked(one.ask).mock.calls.length).map(({ url }) => url);
  return { ...(await asking), asked: asked.join(" ") };
}

test.each([
  ["three others are enough", quick, { a: quick, b: quick, c: quick, d: quick }, "own a b c", "a b c", 50],
  [
    "the next one for each that fails",
    quick,
    { a: { isDown: true }, b: quick, c: quick, d: quick },
    "own b c d",
    "a b c d",
    50,
  ],
  ["the next one for each that is stuck", quick, { a: old, b: quick, c: quick, d: quick }, "own b c d", "a b c d", 100],
  ["the next one for each that is silent", quick, { a: {}, b: quick, c: quick, d: quick }, "own b c d", "a b c d", 850],
  [
    "three are enough, and heard, when all are slow",
    slow,
    { a: slow, b: slow, c: slow, d: slow },
    "own a b c",
    "a b c d",
    2500,
  ],
  ["a stuck one says nothing, though it is the only other", quick, { a: old }, "own", "a", 50],
  ["nor does the wallet's own", old, { a: quick, b: old }, "a", "a b", 50],
  ["all count when the device's clock is wrong", old, { a: old, b: old }, "own a b", "a b", 50],
  ["and all that answer, when one of them hangs", old, { a: {}, b: old, c: old }, "own b c", "a b c", 3000],
])("of a chain's nodes, %s", async (_, own, others, counts, asked, ms) => {
  expect(await ask(own, others)).toEqual({ counts, asked, ms });
});

test("a node that is stuck is left for another one, whatever it says, but not when all seem to be", async () => {
  const own = node("own", old);
  const judge = async (other: Fake, answer: Promise<string>) => {
    vi.mocked(otherProviders).mockReturnValue([node("other", other)]);
    const end = unlessStuck(own, answer).catch((error) => error.message);
    await vi.advanceTimersByTimeAsync(100);
    return end;
  };
  expect(await judge(quick, Promise.resolve("enough"))).toMatch("stuck");
  expect(await judge(quick, Promise.reject(new Error("insufficient funds")))).toMatch("stuck");
  expect(await judge(old, Promise.resolve("enough"))).toBe("enough");
  expect(await judge({ isDown: true }, Promise.reject(new Error("insufficient funds")))).toBe("insufficient funds");
});
