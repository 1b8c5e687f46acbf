import {
  type Address,
  encodeFunctionData,
  type Hex,
  keccak256,
  type PublicClient,
  parseSignature,
  parseTransaction,
  serializeTransaction,
} from "viem";
import { chains } from "~/chains/catalogue/all";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { feeLimitOf } from "~/payments/feeLimit";
import type { EvmRequest, SignedTransaction } from "../types";
import { type Agreement, checkCall, checkFee } from "./agreement";
import { readDataFee } from "./dataFee";
import { withGasMargin } from "./gasLimit";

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
  // The expected chain's id, not the one that the node names: it makes the signature invalid on any other chain.
  return { ...call, gas, gasPrice, nonce, type: "legacy", chainId: toNetworkId(chainId) } as const;
}

/** These take up room in the data, too, but are still being found out when its fee is. */
const USUAL = { gasLimit: 100_000n, gasPrice: 10n ** 8n };

/** What a transaction costs besides its gas, in wei: rollups also charge for its data. */
export async function findDataFee(client: PublicClient, chainId: number, from: string, request: EvmRequest) {
  const contract = chains.find(({ id }) => id === chainId)?.dataFeeContract;
  if (!contract) return 0n;
  return readDataFee(client, contract, serializeTransaction(complete(chainId, from, { ...request, ...USUAL })));
}

/** Throws when the transaction would do or cost more than the user has agreed to. */
export function signWithin(
  chainId: number,
  request: Priced & { nonce: number },
  dataFee: bigint,
  agreement: Agreement,
  sign: (digest: Hex) => Hex,
): SignedTransaction {
  const { from, shownFee } = agreement;
  checkCall(callOf(from, request), agreement);
  checkFee(request.gasLimit * request.gasPrice + dataFee, agreement);
  const transaction = complete(chainId, from, request);
  const signature = parseSignature(sign(keccak256(serializeTransaction(transaction))));
  const raw = serializeTransaction(transaction, signature);
  return { hash: keccak256(raw), raw, from, chainId, nonce: request.nonce, fee: String(feeLimitOf(shownFee)) };
}

/** What a signed transaction does, and at which price. */
export function decodeSigned(raw: Hex) {
  const { nonce = 0, gas = 0n, gasPrice, maxFeePerGas, value = 0n, to, data } = parseTransaction(raw);
  return { nonce, gas, price: gasPrice ?? maxFeePerGas ?? 0n, value, to, data };
}
