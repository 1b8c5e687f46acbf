import { enqueue } from "~/core/enqueue";
import { secureStore } from "~/platform/secureStore";
import { storage } from "~/platform/storage";
import type { ConnectorSession, Message } from "./connector";

/** A connection of version 1 as it is stored. An ended one stays until its dapp has been told. */
export interface StoredWalletConnectSession extends ConnectorSession {
  origin: string;
  isEnded?: boolean;
  /** Messages to its dapp. An old release did not store them. */
  waiting?: Message[];
}

/** The entry in the secure store. */
export const WC_SESSIONS = "Tazmi_WC_SESSIONS";

const entry = { service: WC_SESSIONS };

/** They contain keys. An old release kept them in unprotected storage. */
export async function readStoredSessions(): Promise<StoredWalletConnectSession[]> {
  const sealed = await secureStore.getGenericPassword(entry);
  if (sealed === undefined) throw new Error("The sessions could not be read");
  const open = sealed ? null : await storage.get(WC_SESSIONS);
  if (open && (await secureStore.setGenericPassword(WC_SESSIONS, open, entry))) await storage.remove(WC_SESSIONS);
  try {
    const sessions = JSON.parse(sealed?.password ?? open ?? "[]");
    return Array.isArray(sessions) ? sessions : [];
  } catch {
    return [];
  }
}

/** Whether there are any. Loads nothing. */
export async function hasStoredSessions(): Promise<boolean> {
  const text = (await secureStore.getGenericPassword(entry))?.password ?? (await storage.get(WC_SESSIONS));
  return Boolean(text) && text !== "[]";
}

/** The list as it is when its turn comes. */
export const storeSessions = (read: () => StoredWalletConnectSession[]) =>
  enqueue(WC_SESSIONS, () => {
    const sessions = read();
    return sessions.length
      ? secureStore.setGenericPassword(WC_SESSIONS, JSON.stringify(sessions), entry)
      : secureStore.resetGenericPassword(entry);
  });
