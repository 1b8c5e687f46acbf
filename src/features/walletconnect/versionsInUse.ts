import { enqueue } from "~/core/enqueue";
import { storage } from "~/platform/storage";
import type { DappMetadata } from "./dappMetadata";
import { hasStoredSessions } from "./sessionsOfV1";

const KEY = "walletconnect";
export type Version = 1 | 2;

/** A dapp outside that is connected. */
export interface SessionListItem {
  id: string;
  version: Version;
  metadata: DappMetadata;
  accounts: { chainId: number; address: string }[];
}

/** What both versions offer to the rest of the app. */
export interface Manager {
  /** Goes on with the stored connections. */
  init(): Promise<void>;
  list(): SessionListItem[];
  /** Ends them at once, also offline: the dapps are told when there is a connection. */
  end(isMeant: (connection: SessionListItem) => boolean): Promise<void>;
  /** Ends all, and removes them from storage. */
  forget(): Promise<void>;
}

async function read(): Promise<Version[]> {
  const text = (await storage.get(KEY)) ?? "";
  // An old release has left sessions of the first version without this note.
  const isFirstUsed = text.includes("1") || (await hasStoredSessions());
  return ([1, 2] as const).filter((version) => (version === 1 ? isFirstUsed : text.includes("2")));
}

/** The versions in which there are connections. Without one nothing of all this is loaded. */
export const versionsInUse = () => enqueue(KEY, read);

export const markUse = (version: Version, isUsed: boolean) =>
  enqueue(KEY, async () => {
    const others = (await read()).filter((other) => other !== version);
    const next = isUsed ? [...others, version] : others;
    await (next.length ? storage.set(KEY, next.join(" ")) : storage.remove(KEY));
  });
