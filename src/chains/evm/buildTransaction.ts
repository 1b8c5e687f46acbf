import {
  type Address,
  encodeFunctionData,
  type Hex,
  keccak256,
  type PublicClient,
  parseSignature,
  parseTransaction,
  serializeTransaction,
  type TransactionSerializableLegacy,
} from "viem";
import { chains } from "~/chains/catalogue/all";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { feeLimitOf } from "~/wallet/feeLimit";
import { type Agreement, checkCall, checkFee } from "./agreement";
import { readDataFee } from "./dataFee";
import { withGasMargin } from "./gasLimit";
import type { EvmRequest, Quote, SignedTransaction } from "./types";

/** A request in the form that the client library expects. */
export function callOf(from: string, { to, value, data, call }: EvmRequest) {
  return {
    account: from as Address,
    // The client refuses an address in mixed letters whose checksum is wrong.
    to: to === undefined ? to : (getCheckSumAddress(to) as Address),
    value: value ?? 0n,
    data: call ? encodeFunctionData(call) : data,
  };
}

/** Margin included. Throws when the chain would refuse the transaction. */
export const findGasLimit = async (client: PublicClient, from: string, request: EvmRequest): Promise<bigint> =>
  request.gasLimit ?? withGasMargin(await client.estimateGas(callOf(from, request)));

type Priced = EvmRequest & { gasLimit: bigint; gasPrice: bigint };

function complete(chainId: number, from: string, request: Priced) {
  const { account: _from, ...call } = callOf(from, request);
  const { gasLimit: gas, gasPrice, nonce } = request;
  // The expected chain's id, not the one that the endpoint names: it makes the signature invalid on any other chain.
  return { ...call, gas, gasPrice, nonce, type: "legacy", chainId: toNetworkId(chainId) } as const;
}

/** The whole fee, in wei. */
async function feeOf(client: PublicClient, chainId: number, transaction: TransactionSerializableLegacy) {
  const { gas = 0n, gasPrice = 0n } = transaction;
  const dataFeeContract = chains.find(({ id }) => id === chainId)?.dataFeeContract;
  const dataFee = dataFeeContract ? await readDataFee(client, dataFeeContract, serializeTransaction(transaction)) : 0n;
  return gas * gasPrice + dataFee;
}

/** What a transaction will cost. */
export async function quoteTransaction(
  client: PublicClient,
  chainId: number,
  from: string,
  request: Priced,
): Promise<Quote> {
  const { gasLimit, gasPrice } = request;
  return { gasLimit, gasPrice, fee: await feeOf(client, chainId, complete(chainId, from, request)) };
}

/** Throws when the transaction would do or cost more than the user has agreed to. */
export async function signWithin(
  client: PublicClient,
  chainId: number,
  request: Priced & { nonce: number },
  agreement: Agreement,
  sign: (digest: Hex) => Hex,
): Promise<SignedTransaction> {
  const { from, shownFee } = agreement;
  checkCall(callOf(from, request), agreement);
  const transaction = complete(chainId, from, request);
  checkFee(await feeOf(client, chainId, transaction), agreement);
  const signature = parseSignature(sign(keccak256(serializeTransaction(transaction))));
  const raw = serializeTransaction(transaction, signature);
  return { hash: keccak256(raw), raw, from, chainId, nonce: request.nonce, fee: String(feeLimitOf(shownFee)) };
}

/** What a signed transaction does, and at which price. */
export function decodeSigned(raw: Hex) {
  const { nonce = 0, gas = 0n, gasPrice, maxFeePerGas, value = 0n, to, data } = parseTransaction(raw);
  return { nonce, gas, price: gasPrice ?? maxFeePerGas ?? 0n, value, to, data };
}
