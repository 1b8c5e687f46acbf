import type { Hex, PublicClient } from "viem";
import { loadTools } from "~/chains/evm/loadTools";
import { isPoor, isRevert } from "~/chains/evm/nodes/errors";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import { calculateEtherGasMargin } from "~/chains/evm/sending/gasLimit";
import { pendingTransactionsOf } from "~/chains/evm/sending/nonces";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import { readTokenCall } from "~/chains/evm/tokenCallData";
import type { Quote } from "~/chains/evm/types";
import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { VYNController } from "~/wallet/controller";
import { type DappCall, type FaultCode, fault, isFault, paramsOf } from "./errors";
import { evmRequestOf } from "./transaction";

// Fee and outcome of a transaction, before the user agrees to it: see `forecast.ts`.

/** So long other nodes are asked about what the own one refuses. */
const PATIENCE_MS = 3000;

/**
 * For a node that refuses a transaction: it may be a little behind, and not know the coins that have just come, or the
 * approval that a trade follows on. Throws what it said when no other one answers.
 */
async function askElsewhere<T>(provider: EvmProvider, refusal: unknown, ask: (client: PublicClient) => Promise<T>) {
  if (!isRevert(refusal) && !isPoor(refusal)) throw refusal;
  const { askOthers } = await import("~/chains/evm/nodes/secondOpinions");
  const other = await withTimeout(PATIENCE_MS, firstAnswer(askOthers(provider, ask)), undefined);
  if (!other) throw refusal;
  return other.answer;
}

/**
 * Whether an approval of the wallet is in no block yet: it may be all that a refused transaction lacks. A revocation counts, too: some
 * tokens take a new approval only after it.
 */
export async function isBehindApproval(chainId: number): Promise<boolean> {
  const account = VYNController.getWalletController()?.walletWithProvider[chainId]?.address ?? "";
  const [{ decodeSigned }, pending] = await Promise.all([loadTools(), pendingTransactionsOf(account)]);
  return pending.some((note) => {
    const { to, data = "" } = decodeSigned(note.raw);
    return note.chainId === chainId && readTokenCall(to ?? "", data).permission !== undefined;
  });
}

/** Most chains have a new block by then. */
const NEXT_BLOCK_MS = 2000;
/** Ethereum has one after twelve seconds. */
const WAITING_MS = 11_000;

/**
 * The fee that is shown and then agreed to. Throws when the chain would refuse the transaction, or does not answer. Behind an
 * approval the chain is asked again, for `WAITING_MS`.
 */
export async function quoteRequest(call: DappCall, chainId: number, end = Date.now() + WAITING_MS): Promise<Quote> {
  const isBehind = await isBehindApproval(chainId);
  try {
    return await quoteNow(call, chainId);
  } catch (error) {
    if (!isBehind || Date.now() > end || !isRevert(error)) throw error;
    await sleeper(NEXT_BLOCK_MS);
    return quoteRequest(call, chainId, end);
  }
}

async function quoteNow(call: DappCall, chainId: number): Promise<Quote> {
  const service = VYNController.getWalletController();
  if (!service) throw fault("InternalError");
  const request = evmRequestOf(call);
  try {
    return await service.quote(chainId, request);
  } catch (error) {
    const { provider, address } = service.requireSigner(chainId);
    const { findGasLimit } = await loadTools();
    const gasLimit = await askElsewhere(provider, error, (client) => findGasLimit(client, address, request));
    return service.quote(chainId, { ...request, gasLimit });
  }
}

/** Throws what the chain would refuse. */
export async function ethereumDryRun(request: DappCall, signer: EvmSigner): Promise<void> {
  try {
    await signer.call(evmRequestOf(request));
  } catch (error) {
    // Nodes agree on few words, and not on their letter case.
    if (/insufficient funds for (gas|transfer)/i.test(String(Object(error).message ?? error)))
      throw fault("InsufficientNativeBalance");
    const { callOf } = await loadTools();
    await askElsewhere(signer.provider, error, (client) => client.call(callOf(signer.address, evmRequestOf(request))));
  }
}

// Agreed names that nothing in the app calls

export interface MayFailResult {
  mayFail: boolean;
  reason?: FaultCode;
  /** In wei; missing where it could not be found out. */
  estimatedFee?: string;
}

/** In wei; "0" when it is not known. */
export async function ethereumEstimateFee(
  request: DappCall,
  signer?: EvmSigner,
  provider?: EvmProvider,
): Promise<string> {
  try {
    if (request.method === "eth_sendTransaction" && signer) {
      return String((await signer.quote(evmRequestOf(request))).fee);
    }
    if (request.method === "eth_sendRawTransaction" && provider) {
      const [client, { decodeSigned }] = await Promise.all([provider.client(), loadTools()]);
      const { to, value, data } = decodeSigned(paramsOf(request)[0] as Hex);
      const [price, gas] = await Promise.all([client.getGasPrice(), client.estimateGas({ to, value, data })]);
      return String(calculateEtherGasMargin(gas) * price);
    }
  } catch {
    // A contract that refuses, or a node that does not answer.
  }
  return "0";
}

export async function ethereumPreEstimateFee(request: DappCall, chainId?: number): Promise<string> {
  const service = VYNController.getWalletController();
  if (!chainId || !service) return "0";
  return ethereumEstimateFee(request, service.walletWithProvider[chainId], service.providers[chainId]);
}

export async function ethereumEstimateFeeForMayFail(request: DappCall, signer: EvmSigner) {
  const estimatedFee = await ethereumEstimateFee(request, signer);
  return { mayFail: (await signer.getBalance()) < BigInt(estimatedFee), estimatedFee };
}

/** Whether a transaction is likely to fail. */
export async function ethereumMayFail(request: DappCall, chainId?: number): Promise<MayFailResult> {
  const service = VYNController.getWalletController();
  if (!chainId || !service) return { mayFail: true, reason: "InternalError" };
  const signer = service.walletWithProvider[chainId];
  if (!signer) return { mayFail: true, reason: "NoAttachedSigner" };
  try {
    await ethereumDryRun(request, signer);
    const { mayFail, estimatedFee } = await ethereumEstimateFeeForMayFail(request, signer);
    return mayFail ? { mayFail, estimatedFee, reason: "InsufficientNativeBalance" } : { mayFail, estimatedFee };
  } catch (error) {
    const isPoor = isFault(error, "InsufficientNativeBalance");
    return { mayFail: true, reason: isPoor ? "InsufficientNativeBalance" : "InternalError" };
  }
}
