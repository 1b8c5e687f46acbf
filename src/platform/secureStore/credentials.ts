import { withTimeout } from "~/core/async";
import { attempt } from "../attempt";
import type { Credentials, SecureStore } from "./api";

/** The device's own store of secret texts. It may throw. */
export interface Entries {
  read(name: string): Promise<string | null>;
  /** Replaces in one step: either the new text stands or the old one does. */
  write(name: string, text: string): Promise<void>;
  erase(name: string): Promise<void>;
}

// iOS and Android take only letters, digits, ".", "-" and "_" in a name.
const safe = (text: string) => text.replace(/[^a-zA-Z0-9.-]/g, (sign) => `_${sign.charCodeAt(0).toString(16)}_`);
const internet = (server: string) => `internet.${safe(server)}`;
const generic = (service: string) => `generic.${safe(service)}`;

/** A change that takes longer than this hangs, and the next one no longer waits for it. */
const HANGS = 5000;

export function credentialStore({ read, write, erase }: Entries): SecureStore {
  const running = new Map<string, Promise<boolean>>();

  /** In the order in which they were asked for: a slow erasure must not take along what was written after it. */
  function change(name: string, act: () => Promise<void>): Promise<boolean> {
    const run = () => attempt(() => act().then(() => true), false);
    const earlier = running.get(name);
    const mine = earlier ? withTimeout(HANGS, earlier, false).then(run) : run();
    running.set(name, mine);
    mine.then(() => running.get(name) === mine && running.delete(name));
    return mine;
  }

  const get = (name: string) =>
    attempt(async () => {
      const text = await read(name);
      return text === null ? null : (JSON.parse(text) as Credentials);
    });
  const set = (name: string, credentials: Credentials) => change(name, () => write(name, JSON.stringify(credentials)));
  const reset = (name: string) => change(name, () => erase(name));

  return {
    setInternetCredentials: (server, username, password) => set(internet(server), { username, password }),
    getInternetCredentials: (server) => get(internet(server)),
    resetInternetCredentials: (server) => reset(internet(server)),
    setGenericPassword: (username, password, { service }) => set(generic(service), { username, password }),
    getGenericPassword: ({ service }) => get(generic(service)),
    resetGenericPassword: ({ service }) => reset(generic(service)),
  };
}
