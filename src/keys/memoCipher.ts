import { sha256 } from "@noble/hashes/sha2.js";
import { hex } from "@scure/base";
import { buildConfig } from "~/platform/config";
import { decryptMessage, encryptMessage } from "./cipher";

/**
 * The passphrase of the memos from one address to another; letter case counts. It keeps memos out of explorers and
 * searches, but not secret: both addresses are public, and the rest of it can be read in the built app.
 */
export const createKey = (from: string, to: string) =>
  hex.encode(sha256(new TextEncoder().encode(buildConfig.KEY_APP + from + to)));

export const encryptMemo = (memo: string, from: string, to: string) => encryptMessage(memo, createKey(from, to));

/** "" for the memo of other addresses, as a rule. */
export const decryptMemo = (content: string, from: string, to: string) => decryptMessage(content, createKey(from, to));
