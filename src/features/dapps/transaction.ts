import { calculateEtherGasMargin } from "~/chains/evm/sending/gasLimit";
import type { EvmRequest } from "~/chains/evm/types";
import { type DappCall, paramsOf } from "./errors";

/** A transaction as dapps write it. Numbers are texts, in hex as a rule. */
export interface DappTransaction {
  from?: string;
  /** None: it makes a new contract. */
  to?: string | null;
  value?: Quantity;
  data?: string;
  /** The newer name of `data`. */
  input?: string;
  gas?: Quantity;
  gasLimit?: Quantity;
  gasPrice?: Quantity;
  nonce?: Quantity;
  type?: Quantity;
  [other: string]: unknown;
}
type Quantity = string | number | bigint | null;

/** The transaction that a request is about, as the dapp has written it. */
export const transactionOf = (call: DappCall) => Object(paramsOf(call)[0]) as DappTransaction;

/**
 * What a request comes down to; a request to connect has no call. Somebody who presses a dapp's button twice means it once,
 * though the dapp may name a new price with each press.
 */
export function subjectOf(chainId: number, call?: DappCall): string {
  if (!call) return "connect";
  const { to, value, data, input } = transactionOf(call);
  return JSON.stringify([chainId, call.method === "eth_sendTransaction" ? [to, value, data, input] : call]);
}

/** A list that holds one text would pass for that text. */
const hasForm = (value: unknown, form: RegExp) => typeof value === "string" && form.test(value);

const isSet = (value: unknown) => value !== undefined && value !== null && value !== "";

/** Whole and not below zero, or it throws. */
export function readQuantity(value: unknown): bigint | undefined {
  if (!isSet(value)) return undefined;
  const number = value === "0x" ? 0n : BigInt(value as string);
  if (number < 0n) throw new Error("Below zero");
  return number;
}

const withMargin = (gas: bigint) => `0x${calculateEtherGasMargin(gas).toString(16)}`;

/**
 * A dapp's transaction as the wallet signs it: with room in its gas limit, and with a plain gas price or none. Its price
 * counts only beside a limit of its own.
 */
export function buildTransactionRequest(transaction: DappTransaction): DappTransaction {
  const { gas, maxFeePerGas, maxPriorityFeePerGas, ...built } = transaction;
  const limit = readQuantity(isSet(gas) ? gas : built.gasLimit);
  if (limit === undefined) {
    delete built.gasLimit;
    delete built.gasPrice;
  } else built.gasLimit = withMargin(limit);
  // The kinds since the fee market have other fields for the price.
  if (isSet(built.type) && Number(built.type) > 1) delete built.type;
  return built;
}

/**
 * What the wallet signs for a request, and what its sheet shows. The chain is never the dapp's word: its `chainId` is not
 * even looked at.
 */
export function evmRequestOf(dappCall: DappCall): EvmRequest {
  const transaction = buildTransactionRequest(transactionOf(dappCall));
  const { to, value, data, input, gasLimit, gasPrice } = transaction;
  if (data && input && data !== input) throw new Error("Two different calls");
  const call = data || input || undefined;
  if (call && !hasForm(call, /^0x([\da-f]{2})*$/i)) throw new Error("Not a call");
  if (to && !hasForm(to, /^0x[\da-f]{40}$/i)) throw new Error("Not an address");
  // Coins would be lost in a contract that can do nothing.
  if (!to && (call ?? "0x") === "0x") throw new Error("Neither a receiver nor a contract");
  const nonce = readQuantity(transaction.nonce);
  return {
    to: to || undefined,
    value: readQuantity(value) ?? 0n,
    data: call as EvmRequest["data"],
    gasLimit: readQuantity(gasLimit),
    gasPrice: readQuantity(gasPrice),
    nonce: nonce === undefined ? undefined : Number(nonce),
  };
}
