import { findSecret, mayHoldPhrase } from "~/core/findSecret";
import { buildConfig } from "~/platform/config";
import { device } from "~/platform/device";
import { tellSecretStays } from "./isFreeOfSecrets";

/** The result of every call, also after an error: nothing here throws. */
export interface ApiResponse<T> {
  ok: boolean;
  /** Missing when no answer arrived. */
  status?: number;
  /** The body, read as JSON where it is JSON. */
  data?: T;
  problem?: "status" | "timeout" | "cancelled" | "network" | "secret";
}

type Query = Record<string, unknown>;

export interface RequestOptions {
  headers?: Record<string, string>;
  timeout?: number;
  signal?: AbortSignal;
  /** What in the request the user has typed: a private key does not leave with it. Phrases never do. */
  typed?: string;
}

interface ClientOptions {
  baseURL?: string;
  timeout?: number;
  headers?: Record<string, string>;
  /** Returns the access token for a request, at the moment when it is sent. */
  login?: () => string | undefined;
  /** Instead of plain JSON. */
  readBody?: (text: string) => Body;
}

// biome-ignore lint/suspicious/noExplicitAny: bodies come from outside; callers say or check what they expect.
type Body = any;

const isAbsolute = (url: string) => /^[a-z][a-z\d+.-]*:\/\//i.test(url);

/** Headers that only the maker's services read. */
const aboutApp = ["Cache-Control", "appVersion", "bundleId", "appPlatform"];

/** Lists become repeated keys; what is not set stays away. */
function withQuery(url: string, query: Query = {}) {
  const pairs = Object.entries(query).flatMap(([name, value]) =>
    (Array.isArray(value) ? value : [value])
      .filter((one) => one !== undefined && one !== null)
      .map((one) => `${encodeURIComponent(name)}=${encodeURIComponent(String(one))}`),
  );
  if (!pairs.length) return url;
  return `${url}${url.includes("?") ? "&" : "?"}${pairs.join("&")}`;
}

/** Every text in a body. */
const textsIn = (body: unknown): string[] =>
  typeof body === "object" && body ? Object.values(body).flatMap(textsIn) : typeof body === "string" ? [body] : [];

/** Whatever field a recovery phrase was pasted into, this is where it would leave. Few requests have words enough for one. */
const doubtfulIn = (url: string, body: unknown) =>
  [...url.split(/[/?&=]/), ...(body instanceof Uint8Array ? [] : textsIn(body))].filter(mayHoldPhrase);

async function holdsSecret(texts: string[], typed: string) {
  const found = await Promise.all(texts.map(findSecret));
  return found.includes("phrase") || (await findSecret(typed)) !== undefined;
}

function readJson(text: string) {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Android has no more requests to a host on their way at a time. The next ones wait, and it does not say for how long. */
const MOST_AT_ONCE = 5;
/** How to begin the time of each host's open requests anew, in their order. */
const open = new Map<string, (() => void)[]>();

/** Calls `late` when a request has taken too long. Returns what to call at its end, with whether the host has kept silent. */
function timeRequest(url: string, ms: number, late: () => void) {
  const { host } = new URL(url);
  const line = open.get(host) ?? [];
  open.set(host, line);
  let timer = setTimeout(late, ms);
  const beginAnew = () => {
    clearTimeout(timer);
    timer = setTimeout(late, ms);
  };
  line.push(beginAnew);
  return (isSilent: boolean) => {
    clearTimeout(timer);
    const place = line.indexOf(beginAnew);
    // The next one leaves only now. A silent host is given no more time.
    if (place < MOST_AT_ONCE && !isSilent) for (const waiting of line.slice(MOST_AT_ONCE)) waiting();
    line.splice(place, 1);
  };
}

export function createClient({
  baseURL = "",
  timeout = 5000,
  headers = {},
  login,
  readBody = readJson,
}: ClientOptions = {}) {
  let base = baseURL;
  const defaults = new Headers(headers);
  const monitors: ((response: ApiResponse<Body>) => void)[] = [];

  function headersFor(url: string, own: Record<string, string> = {}) {
    const sent = new Headers(defaults);
    const token = login?.();
    if (token) sent.set("Authorization", `Bearer ${token}`);
    // Throws for a path without a base URL, which a browser would ask of the app's own page.
    const { origin } = new URL(url);
    if (!base || origin !== new URL(base).origin) {
      sent.delete("Authorization");
      // An outside service refuses a browser's whole request for one header that it does not know.
      if (process.env.EXPO_OS === "web") for (const name of aboutApp) sent.delete(name);
    }
    for (const [name, value] of Object.entries(own)) sent.set(name, value);
    return sent;
  }

  async function send(method: string, path: string, body: Body, options: RequestOptions): Promise<ApiResponse<Body>> {
    const stop = new AbortController();
    let problem = "network" as ApiResponse<Body>["problem"];
    const end = (reason: "timeout" | "cancelled") => {
      problem = reason;
      stop.abort();
    };
    const cancel = () => end("cancelled");
    if (options.signal?.aborted) return { ok: false, problem: "cancelled" };
    options.signal?.addEventListener("abort", cancel);
    let stopTimer = (_isSilent: boolean) => {};
    try {
      const { typed = "" } = options;
      const doubtful = doubtfulIn(path, body);
      if ((typed || doubtful.length) && (await holdsSecret(doubtful, typed))) {
        tellSecretStays();
        return { ok: false, problem: "secret" };
      }
      const url = isAbsolute(path) ? path : `${base.replace(/\/$/, "")}/${path.replace(/^\//, "")}`;
      const sent = headersFor(url, options.headers);
      const isRaw = typeof body === "string" || body instanceof Uint8Array || body === undefined;
      if (!isRaw && !sent.has("Content-Type")) sent.set("Content-Type", "application/json");
      stopTimer = timeRequest(url, options.timeout ?? timeout, () => end("timeout"));
      const answer = await fetch(url, {
        method,
        headers: sent,
        body: isRaw ? body : JSON.stringify(body),
        signal: stop.signal,
      });
      const data = readBody(await answer.text());
      return { ok: answer.ok, status: answer.status, data, problem: answer.ok ? undefined : "status" };
    } catch {
      return { ok: false, problem };
    } finally {
      stopTimer(problem === "timeout");
      options.signal?.removeEventListener("abort", cancel);
    }
  }

  async function request<T>(method: string, path: string, body: Body, options: RequestOptions = {}) {
    const response: ApiResponse<T> = await send(method, path, body, options);
    for (const monitor of monitors) monitor(response);
    return response;
  }

  return {
    get: <T = Body>(path: string, query?: Query, options?: RequestOptions) =>
      request<T>("GET", withQuery(path, query), undefined, options),
    delete: <T = Body>(path: string, query?: Query, options?: RequestOptions) =>
      request<T>("DELETE", withQuery(path, query), undefined, options),
    post: <T = Body>(path: string, body?: Body, options?: RequestOptions) => request<T>("POST", path, body, options),
    setHeader: (name: string, value: string) => defaults.set(name, value),
    deleteHeader: (name: string) => defaults.delete(name),
    setBaseURL: (url: string) => {
      base = url;
    },
    /** Sees every answer, before the caller does. */
    addMonitor: (monitor: (response: ApiResponse<Body>) => void) => void monitors.push(monitor),
  };
}

type ApiClient = ReturnType<typeof createClient>;

/** The maker's backend, and by absolute URL every outside service. */
export const apiClient = createClient({ baseURL: buildConfig.API_URL, headers: { "Cache-Control": "no-cache" } });

/** What each of the maker's services wants to know about the app. */
export function introduceApp(client: ApiClient, baseURL: string) {
  client.setBaseURL(baseURL);
  client.setHeader("Accept", "application/json");
  client.setHeader("appVersion", device.appVersion);
  client.setHeader("bundleId", device.bundleId);
  client.setHeader("appPlatform", device.platform);
}

export function configApi(token?: string, baseURL: string = buildConfig.API_URL) {
  introduceApp(apiClient, baseURL);
  if (token) apiClient.setHeader("Authorization", `Bearer ${token}`);
  else apiClient.deleteHeader("Authorization");
}

export const createApiCall = () => apiClient;
