import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { limitConcurrency } from "~/core/limitConcurrency";
import { apiClient, configApi, createClient } from "./http";
import { globalToastEventHub } from "./hubs";

const answers = vi.fn<(url: string, init: RequestInit) => Promise<Response>>();
const lastCall = () => {
  const [url = "", init] = answers.mock.lastCall ?? [];
  return { url, headers: new Headers(init?.headers), body: init?.body };
};

beforeEach(() => {
  answers.mockReset().mockImplementation(async () => Response.json({ fine: true }));
  vi.stubGlobal("fetch", answers);
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ["/flags", true],
  ["https://api.example/other", true],
  ["https://api.example.evil.example/x", false],
  ["http://api.example/x", false],
  ["https://api.example:8443/x", false],
  ["https://api.example@evil.example/x", false],
])("the login goes to %s: %s", async (path, goes) => {
  configApi("secret", "https://api.example/v1/");
  await apiClient.get(path);
  expect(lastCall().headers.get("Authorization")).toBe(goes ? "Bearer secret" : null);
  configApi("", "https://api.example");
  await apiClient.get(path);
  expect(lastCall().headers.has("Authorization")).toBe(false);
});

test("paths, queries and bodies arrive as the services expect them", async () => {
  const client = createClient({ baseURL: "https://api.example/v1/" });
  await client.get("/list?page=1", { sort: ["rank", "-cap"], name: "A&B", none: undefined });
  expect(lastCall().url).toBe("https://api.example/v1/list?page=1&sort=rank&sort=-cap&name=A%26B");

  await client.post("https://node.example", { id: 1 }, { headers: { "X-API-Key": "k" } });
  expect(lastCall()).toMatchObject({ url: "https://node.example", body: '{"id":1}' });
  expect(Object.fromEntries(lastCall().headers)).toMatchObject({
    "content-type": "application/json",
    "x-api-key": "k",
  });

  const bytes = Uint8Array.of(1, 2);
  await client.post("/tx", bytes, { headers: { "Content-Type": "application/cbor" } });
  expect(lastCall().body).toBe(bytes);
});

test("every outcome is an answer, and monitors see it", async () => {
  const client = createClient({ baseURL: "https://api.example" });
  const seen = vi.fn();
  client.addMonitor(seen);

  answers.mockResolvedValueOnce(new Response("not found code", { status: 404 }));
  const refused = { ok: false, status: 404, data: "not found code", problem: "status" };
  expect(await client.get("/a")).toEqual(refused);
  expect(seen).toHaveBeenCalledWith(refused);

  answers.mockRejectedValueOnce(new TypeError("Failed to fetch"));
  expect(await client.get("/a")).toEqual({ ok: false, problem: "network" });
  // Without a base URL a browser would answer with the app's own page.
  expect(await createClient().get("/a")).toEqual({ ok: false, problem: "network" });
});

test("a request ends when its time is up or nobody wants it any more", async () => {
  const client = createClient({ baseURL: "https://api.example" });
  answers.mockImplementation(
    (_, { signal }) => new Promise((_, fail) => signal?.addEventListener("abort", () => fail(signal.reason))),
  );
  const slow = client.get("/slow");
  const patient = client.get("/slow", {}, { timeout: 10000 });
  const unwanted = new AbortController();
  const cancelled = client.get("/slow", {}, { signal: unwanted.signal });
  unwanted.abort();
  expect(await cancelled).toEqual({ ok: false, problem: "cancelled" });

  const outcome = vi.fn();
  patient.then(outcome);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await slow).toEqual({ ok: false, problem: "timeout" });
  expect(outcome).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(5000);
  expect(outcome).toHaveBeenCalledWith({ ok: false, problem: "timeout" });
});

test("the time of a request begins when a phone lets it leave, unless its host is silent", async () => {
  const client = createClient({ baseURL: "https://node.example" });
  // Like Android, which sends no more than five at a time to a host.
  const leave = limitConcurrency(5);
  let seconds = 4;
  answers.mockImplementation((_, { signal }) =>
    leave(
      () =>
        new Promise((done, fail) => {
          if (signal?.aborted) return fail(signal.reason);
          signal?.addEventListener("abort", () => fail(signal.reason));
          setTimeout(() => done(Response.json({})), 1000 * seconds);
        }),
    ),
  );
  const ask = () => Promise.all(Array.from({ length: 12 }, () => client.get("/")));
  const slow = ask();
  await vi.advanceTimersByTimeAsync(12_000);
  expect((await slow).filter(({ ok }) => !ok)).toEqual([]);

  seconds = 60;
  const silent = ask();
  await vi.advanceTimersByTimeAsync(5000);
  expect((await silent).map(({ problem }) => problem)).toEqual(Array(12).fill("timeout"));
});

test("no recovery phrase leaves, wherever it stands, and no key that somebody has typed", async () => {
  vi.useRealTimers();
  const phrase = "legal winner thank year wave sausage worth useful legal winner thank yellow";
  const key = "4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";
  const client = createClient({ baseURL: "https://api.example" });
  const tell = vi.fn();
  globalToastEventHub.on("message", tell);
  const refused = { ok: false, problem: "secret" };
  expect(await client.get("/search", { query: phrase })).toEqual(refused);
  expect(await client.get(`/search/${encodeURIComponent(phrase)}`)).toEqual(refused);
  expect(await client.post("/code", { of: [{ code: phrase.toUpperCase() }] })).toEqual(refused);
  expect(await client.get("/search", { query: key }, { typed: key })).toEqual(refused);
  expect(answers).not.toHaveBeenCalled();
  expect(tell.mock.calls.map(([, text]) => text)).toEqual(Array(4).fill("secretStays"));
  // A transaction's hash.
  expect(await client.get(`/transactions/0x${key}`)).toMatchObject({ ok: true });
});
