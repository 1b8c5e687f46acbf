import type { RpcError } from "../dapps/errors";

/** A page's call, as its provider posts it. */
export interface DappBridgeRequest {
  /** Marks a message as a call. The provider puts in a name of its own, which tells one page from the next. */
  name: string;
  messageId: number | string;
  /** Agreed words: the first is for accounts, the second for all else, payments too. */
  type: "api-request" | "web3-send-async-read-only";
  permission?: string;
  payload?: { method: string; params?: unknown };
}

export interface DappBridgeResponse {
  messageId: DappBridgeRequest["messageId"];
  jsonrpc: "2.0";
  type: "api-response";
  /** The page's chain at this moment. What was asked before a switch was carried out on the earlier one. */
  chainId: number;
  isAllowed: boolean;
  data?: unknown;
  permission?: "web3";
  /** Missing when the user has declined. */
  error?: RpcError;
}

/** News that no page has asked for, and the answer to a switch of the chain. */
export type PageNews =
  | { type: "update-chain-id"; data: number | null; messageId?: DappBridgeRequest["messageId"]; isAllowed?: boolean }
  | { type: "update-accounts"; data: string[] };

/** Longer messages are no calls: deployments of contracts, the largest ones, have a tenth of it. */
const LONGEST = 1_000_000;

/** The call in a page's message; undefined for a report or a malformed text. */
export function readPageRequest(text: string): DappBridgeRequest | undefined {
  if (text.length > LONGEST) return undefined;
  try {
    const { name, messageId, type, permission, payload } = JSON.parse(text);
    if (!name || !["number", "string"].includes(typeof messageId)) return undefined;
    if (type !== "api-request" && typeof payload?.method !== "string") return undefined;
    return { name: String(name), messageId, type, permission, payload };
  } catch {
    return undefined;
  }
}
