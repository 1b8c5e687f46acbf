import {
  type Address,
  encodeFunctionData,
  type Hex,
  keccak256,
  type PublicClient,
  parseSignature,
  serializeTransaction,
  type TransactionSerializable,
} from "viem";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { getTypeError } from "~/core/errors";
import { getCheckSumAddress } from "~/core/evmAddress";
import { nextNonce, sentBy } from "./nonces";
import type { EvmRequest, SignedTransaction } from "./types";

/** A request in the words of the client. */
export function callOf(from: string, { to, value, data, call }: EvmRequest) {
  return {
    account: from as Address,
    // However somebody has written it: the client refuses capital digits that are no checksum.
    to: to === undefined ? to : (getCheckSumAddress(to) as Address),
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

/** The nonce of an account's next transaction. */
async function suggestNonce(client: PublicClient, chainId: number, from: string) {
  const [mined, pending] = await Promise.all(
    (["latest", "pending"] as const).map((blockTag) =>
      client.getTransactionCount({ address: from as Address, blockTag }),
    ),
  );
  return nextNonce(mined ?? 0, pending ?? 0, await sentBy(from, chainId, mined ?? 0));
}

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
    request.nonce ?? suggestNonce(client, chainId, from),
  ]);
  // The price is the endpoint's word alone. Nobody but its owner says what may become of an account.
  const price = fees.gasPrice ?? fees.maxFeePerGas;
  if (request.maxGasPrice !== undefined && price > request.maxGasPrice)
    throw new Error(`The gas price has become ${price}`);
  // The expected chain, never what the endpoint says: the signature is worthless on any other one.
  const transaction: TransactionSerializable = { ...call, ...fees, gas, nonce, chainId: toNetworkId(chainId) };
  const signature = parseSignature(sign(keccak256(serializeTransaction(transaction))));
  const raw = serializeTransaction(transaction, signature);
  return { hash: keccak256(raw), raw, from, chainId, nonce };
}
