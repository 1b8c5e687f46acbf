import {
  type Address,
  encodeFunctionData,
  type Hex,
  keccak256,
  type PublicClient,
  parseSignature,
  parseTransaction,
  serializeTransaction,
  type Transaction,
  type TransactionSerializable,
} from "viem";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { formatBigNumber } from "~/core/amounts";
import { getTypeError } from "~/core/errors";
import type { EvmRequest, Outcome, SignedTransaction } from "./types";

/** A request in the words of the client. */
export function callOf(from: string, { to, value, data, call }: EvmRequest) {
  return {
    account: from as Address,
    to: to as Address | undefined,
    value: value ?? 0n,
    data: call ? encodeFunctionData(call) : data,
  };
}

/** What a chain takes for each unit of gas: by the fee market, where it has one. */
async function suggestFees(client: PublicClient) {
  try {
    const { maxFeePerGas, maxPriorityFeePerGas } = await client.estimateFeesPerGas();
    return { type: "eip1559", maxFeePerGas, maxPriorityFeePerGas } as const;
  } catch (error) {
    if (getTypeError(error).error_network) throw error;
    return { type: "legacy", gasPrice: await client.getGasPrice() } as const;
  }
}

/** The next place in an account's history. For a moment a node may not know of the payment just sent. */
async function nextNonce(client: PublicClient, chainId: number, from: string) {
  const counted = await client.getTransactionCount({ address: from as Address, blockTag: "pending" });
  const last = newest.get(`${chainId} ${from}`);
  return last && Date.now() - last.time < 30_000 ? Math.max(counted, last.nonce + 1) : counted;
}
const newest = new Map<string, { nonce: number; time: number }>();

export async function signTransaction(
  client: PublicClient,
  chainId: number,
  from: string,
  request: EvmRequest,
  sign: (digest: Hex) => Hex,
): Promise<SignedTransaction> {
  const { account, ...call } = callOf(from, request);
  const { gasPrice } = request;
  const [gas, fees, nonce] = await Promise.all([
    request.gasLimit ?? client.estimateGas({ account, ...call }),
    gasPrice === undefined ? suggestFees(client) : ({ type: "legacy", gasPrice } as const),
    request.nonce ?? nextNonce(client, chainId, from),
  ]);
  // The price is the endpoint's word alone. Nobody but its owner says what may become of an account.
  const price = fees.gasPrice ?? fees.maxFeePerGas;
  if (request.maxGasPrice && price > request.maxGasPrice) throw new Error(`The gas price has become ${price}`);
  // The expected chain, never what the endpoint says: the signature is worthless on any other one.
  const transaction: TransactionSerializable = { ...call, ...fees, gas, nonce, chainId: toNetworkId(chainId) };
  const signature = parseSignature(sign(keccak256(serializeTransaction(transaction))));
  const raw = serializeTransaction(transaction, signature);
  return { hash: keccak256(raw), raw, from, chainId, nonce };
}

const missing = (error: Error) => {
  if (/NotFoundError$/.test(error.name)) return undefined;
  throw error;
};

/** True: the network has the transaction. False: the line broke, and nobody can tell. Throws what a refusing node says. */
async function offer(client: PublicClient, raw: Hex): Promise<boolean> {
  try {
    await client.sendRawTransaction({ serializedTransaction: raw });
    return true;
  } catch (error) {
    // A node that has it already refuses it, too.
    const known = await client.getTransaction({ hash: keccak256(raw) }).catch(() => undefined);
    if (known) return true;
    if (getTypeError(error).error_network || /timed? ?out|deadline/i.test(String(error))) return false;
    throw error;
  }
}

/**
 * Sends a signed transaction. It throws only when the transaction was surely not sent; after a lost answer it may be
 * under way, and whoever keeps the signed bytes can offer them again as often as needed: they pay once.
 */
export async function broadcast(client: PublicClient, { raw, chainId, from, nonce }: SignedTransaction) {
  const isTaken = await offer(client, raw);
  if (!isTaken) await offer(client, raw).catch(() => {});
  newest.set(`${chainId} ${from}`, { nonce, time: Date.now() });
}

/** How many blocks must lie above one that knows a later transaction, before the missing one is given up. */
const DEPTH = 20n;

/** What has become of a transaction; nothing while that is open. With its signed bytes, a forgotten one is offered again. */
export async function outcomeOf(
  client: PublicClient,
  hash: string,
  from: string,
  raw?: string,
): Promise<Outcome | undefined> {
  const transaction = await client.getTransaction({ hash: hash as Hex }).catch(missing);
  if (transaction?.blockNumber) return settled(client, transaction);
  if (transaction || !raw) return undefined;

  const { nonce = 0 } = parseTransaction(raw as Hex);
  const head = await client.getBlockNumber({ cacheTime: 0 });
  const blockNumber = head > DEPTH ? head - DEPTH : 0n;
  const used = await client.getTransactionCount({ address: from as Address, blockNumber });
  if (used > nonce) return { status: "failed" };
  await offer(client, raw as Hex).catch(() => {});
}

async function settled(client: PublicClient, { hash, gasPrice = 0n }: Transaction): Promise<Outcome | undefined> {
  const receipt = await client.getTransactionReceipt({ hash }).catch(missing);
  if (!receipt) return undefined;
  const { timestamp } = await client.getBlock({ blockNumber: receipt.blockNumber });
  return {
    status: receipt.status === "success" ? "successful" : "failed",
    blockTime: Number(timestamp) * 1000,
    // Chains without a fee market may leave the price out of the receipt.
    fee: formatBigNumber(receipt.gasUsed * (receipt.effectiveGasPrice ?? gasPrice)),
  };
}
