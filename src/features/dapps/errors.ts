import { Refusal } from "~/payments/refusal";

/** A dapp's JSON-RPC request. The parameters are a list on EVM chains, a record elsewhere. */
export interface DappCall {
  method: string;
  params?: unknown;
}

export interface RpcError {
  code: number;
  message: string;
  /** A node's own error. */
  data?: unknown;
}

/** The method's result, or an error. Neither: the user has declined. */
export interface RequestResult {
  result?: string | null;
  error?: RpcError;
}

export const JsonRpcErrors = {
  ParseError: {
    code: -32700,
    message: "Invalid JSON was received by the server. An error occurred on the server while parsing the JSON text.",
  },
  InvalidRequest: { code: -32600, message: "The JSON sent is not a valid Request object." },
  MethodNotFound: { code: -32601, message: "The method does not exist / is not available." },
  InvalidParams: { code: -32602, message: "Invalid method parameter(s)." },
  InternalError: { code: -32603, message: "Internal JSON-RPC error." },
} as const satisfies Record<string, RpcError>;

/** Why a request cannot be carried out. An error that is thrown has the code as its message. */
export const EthereumTransactionError = {
  NoAttachedSigner: { code: "NoAttachedSigner", message: "No attached signer" },
  NoAttachedProvider: { code: "NoAttachedProvider", message: "No attached provider" },
  AddressNotMatch: { code: "AddressNotMatch", message: "Address requested does not match active account" },
  InternalError: { code: "InternalError", message: "Internal error" },
  InsufficientNativeBalance: {
    code: "InsufficientNativeBalance",
    message: "Insufficient native balance for the transaction",
  },
  UnsupportedChain: { code: "UnsupportedChain", message: "The requested chain is not supported" },
} as const;
export type FaultCode = keyof typeof EthereumTransactionError;

/** An error of the wallet itself: asking another node would not help. */
export const fault = (code: FaultCode) => new Refusal(code);
export const isFault = (error: unknown, code: FaultCode) => error instanceof Error && error.message === code;

/** The error that the dapp gets, without details. */
export const errorFor = (error: unknown): RpcError =>
  isFault(error, "AddressNotMatch") ? JsonRpcErrors.InvalidParams : JsonRpcErrors.InternalError;

/** A node's own error, without what the client library adds. Undefined when no node has answered. */
export function answeredError(error: unknown): RpcError | undefined {
  for (let inner = Object(error); inner && typeof inner === "object"; inner = inner.cause) {
    if (inner.name !== "RpcRequestError") continue;
    const { code, details, message, data } = inner;
    // Pages read from it why a contract has refused.
    return { ...JsonRpcErrors.InternalError, data: { code, message: details ?? message, data } };
  }
  return undefined;
}

/** The first element is for EVM methods, whose parameters are a list. */
export const paramsOf = ({ params }: DappCall): unknown[] => (Array.isArray(params) ? params : []);

/** The value when it is a text, otherwise undefined. */
export const textOf = (value: unknown): string | undefined => (typeof value === "string" ? value : undefined);
