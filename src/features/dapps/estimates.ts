import type { Hex, PublicClient } from "viem";
import { loadTools } from "~/chains/evm/loadTools";
import { isRevert } from "~/chains/evm/nodes/errors";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import { calculateEtherGasMargin } from "~/chains/evm/sending/gasLimit";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import type { EvmRequest, Quote } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { VYNController } from "~/wallet/controller";
import { askAboutTokens } from "./amountText";
import { type DappCall, type FaultCode, fault, isFault, paramsOf } from "./errors";
import type { Facts } from "./readRequest";
import { evmRequestOf } from "./transaction";

// Fee and outcome of a transaction, for the sheet that asks the user.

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

/** Throws what the chain would refuse. */
export async function ethereumDryRun(request: DappCall, signer: EvmSigner): Promise<void> {
  try {
    await signer.call(evmRequestOf(request));
  } catch (error) {
    if (/insufficient funds for gas \* price \+ value/.test(String(Object(error).message ?? error)))
      throw fault("InsufficientNativeBalance");
    const { callOf } = await loadTools();
    await askElsewhere(signer.provider, error, (client) => client.call(callOf(signer.address, evmRequestOf(request))));
  }
}

export async function ethereumEstimateFeeForMayFail(request: DappCall, signer: EvmSigner) {
  const estimatedFee = await ethereumEstimateFee(request, signer);
  return { mayFail: (await signer.getBalance()) < BigInt(estimatedFee), estimatedFee };
}

/** Whether a transaction is likely to fail. The user may still send it. */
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

/** How much longer people wait for a simulation than for the fee, at most. So long other nodes are asked for a fee, too. */
const PATIENCE_MS = 3000;

/**
 * For a node that refuses a transaction: it may be a little behind, and not know the approval that a trade follows on. Throws
 * what it said when no other one answers.
 */
async function askElsewhere<T>(provider: EvmProvider, refusal: unknown, ask: (client: PublicClient) => Promise<T>) {
  if (!isRevert(refusal)) throw refusal;
  const { askOthers } = await import("~/chains/evm/nodes/secondOpinions");
  const other = await withTimeout(PATIENCE_MS, firstAnswer(askOthers(provider, ask)), undefined);
  if (!other) throw refusal;
  return other.answer;
}

/** What a transaction will cost. Throws when the chain would refuse it. */
export async function quoteAnywhere(service: IAppWallet, chainId: number, request: EvmRequest): Promise<Quote> {
  try {
    return await service.quote(chainId, request);
  } catch (error) {
    const { provider, address } = service.requireSigner(chainId);
    const { findGasLimit } = await loadTools();
    const gasLimit = await askElsewhere(provider, error, (client) => findGasLimit(client, address, request));
    return service.quote(chainId, { ...request, gasLimit });
  }
}

/** The fee that is shown and then agreed to. Undefined when the chain would refuse the transaction, or does not answer. */
export const quoteRequest = (request: DappCall, chainId: number): Promise<Quote | undefined> =>
  attempt(async () => {
    const service = VYNController.getWalletController();
    return service && quoteAnywhere(service, chainId, evmRequestOf(request));
  });

/** How long after the estimate a simulation may take. Without one, the rest of people's patience is for what else can be said. */
const SIMULATING_MS = 2000;

/** The answer of an estimate, and the request's facts with what a simulation beside it has found. */
export async function withFindings<T>(call: DappCall, facts: Facts, estimate: Promise<T>): Promise<[T, Facts]> {
  const late = estimate.catch(() => {}).then(() => sleeper(SIMULATING_MS));
  const finding = attempt(async () => (await import("./simulateCall")).simulateCall(call, facts, late));
  const answer = await estimate;
  const complete = { ...facts, found: await withTimeout(PATIENCE_MS, finding, undefined) };
  await askAboutTokens(complete);
  return [answer, complete];
}

// Agreed names that nothing in the app calls

export async function ethereumPreEstimateFee(request: DappCall, chainId?: number): Promise<string> {
  const service = VYNController.getWalletController();
  if (!chainId || !service) return "0";
  return ethereumEstimateFee(request, service.walletWithProvider[chainId], service.providers[chainId]);
}
