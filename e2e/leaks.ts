import type { Page } from "@playwright/test";

/** All that the browser keeps for the page, with its address and the state of its history. Bytes are written in hex. */
const everythingStored = (page: Page) =>
  page.evaluate(async () => {
    const read = async (value: unknown): Promise<unknown> => {
      if (value instanceof Blob) return read(await value.arrayBuffer());
      const bytes = value instanceof ArrayBuffer ? new Uint8Array(value) : value;
      if (bytes instanceof Uint8Array) return Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
      if (value instanceof CryptoKey) return value.extractable ? read(await crypto.subtle.exportKey("raw", value)) : "";
      if (!value || typeof value !== "object") return value;
      return Promise.all(Object.entries(value).map(async ([name, part]) => [name, await read(part)]));
    };
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>((done, fail) => {
        request.onsuccess = () => done(request.result);
        request.onerror = () => fail(request.error);
      });

    const found: unknown[] = [
      { ...localStorage },
      { ...sessionStorage },
      document.cookie,
      location.href,
      history.state,
    ];
    for (const { name = "" } of await indexedDB.databases()) {
      const database = await answer(indexedDB.open(name));
      for (const store of database.objectStoreNames) {
        const entries = database.transaction(store).objectStore(store);
        found.push(await Promise.all([answer(entries.getAllKeys()), answer(entries.getAll())]));
      }
      database.close();
    }
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      for (const request of await cache.keys()) found.push(request.url, await (await cache.match(request))?.blob());
    }
    return JSON.stringify(await read(found));
  });

/** What Base64 makes of the bytes, wherever in a longer text they begin. */
const base64Of = (bytes: Buffer) =>
  [0, 1, 2].map((before) => {
    const text = Buffer.concat([Buffer.alloc(before), bytes]).toString("base64url");
    // Without the signs that also depend on the neighbours.
    return text.slice(Math.ceil((before * 8) / 6), Math.floor(((before + bytes.length) * 8) / 6));
  });

function isFoundIn(text: string, secret: string | Uint8Array): boolean {
  const words = typeof secret === "string" ? secret.split(" ") : [];
  // Three words in a row are enough to know a phrase by.
  if (words.length > 3) return words.slice(2).some((_, at) => isFoundIn(text, words.slice(at, at + 3).join(" ")));

  const hex = Buffer.from(secret).toString("hex");
  const coded = [hex, ...base64Of(Buffer.from(secret)), ...base64Of(Buffer.from(hex))];
  // Whatever stands between the words, and not six digits of a longer number.
  const plain = new RegExp(`(?<!\\w)${words.join("\\W{1,5}")}(?!\\w)`);
  return coded.some((form) => text.includes(form)) || (words.length > 0 && plain.test(text));
}

const decoded = (text: string) => decodeURIComponent(text.replace(/%(?![\da-f]{2})/gi, "%25"));

/**
 * Listens to all that the page sends and writes to its console. The answer tells which secrets can be found there or in
 * what the browser keeps: as they are, in hex or in Base64.
 */
export function watchForLeaks(page: Page) {
  const heard: string[] = [];
  page.on("console", (message) => heard.push(message.text()));
  page.on("request", (request) => {
    const body = request.postDataBuffer() ?? Buffer.alloc(0);
    heard.push(request.url(), JSON.stringify(request.headers()), body.toString("latin1"), body.toString("hex"));
  });
  page.on("websocket", (socket) =>
    socket.on("framesent", ({ payload }) => heard.push(String(payload), Buffer.from(payload).toString("hex"))),
  );

  return async (secrets: Record<string, string | Uint8Array>) => {
    const raw = [...heard, await everythingStored(page)].join("\n");
    // Base64 has two alphabets.
    const text = [raw, decoded(raw), raw.toLowerCase()].join("\n").replaceAll("+", "-").replaceAll("/", "_");
    return Object.keys(secrets).filter((name) => isFoundIn(text, secrets[name] ?? ""));
  };
}
