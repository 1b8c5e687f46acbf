import { VYNController } from "~/wallet/controller";
import type { DappMethod } from "./confirmedMethods";
import { type DappCall, JsonRpcErrors, type RequestResult } from "./errors";

type Params = Record<string, unknown>;
type Sign = (params: Params) => Promise<string> | undefined;

/** Never throws. An empty signature means that the request is not for this wallet, or that its key is not there. */
async function answer(isReady: boolean, { method, params }: DappCall, methods: Record<string, Sign>) {
  if (!isReady) return { result: null, error: JsonRpcErrors.InternalError };
  const sign = Object.hasOwn(methods, method) ? methods[method] : undefined;
  if (!sign) return { result: null, error: JsonRpcErrors.MethodNotFound };
  try {
    const result = await sign(Object(params) as Params);
    if (result) return { result };
  } catch {
    // A malformed request.
  }
  return { result: null, error: JsonRpcErrors.InternalError };
}

/** What the Solana service offers to dapps. */
interface SolanaSigner {
  signTransaction?(request: Params): Promise<string>;
  signMessage?(request: Params): Promise<string>;
}

export function solanaTransaction(request: DappCall): Promise<RequestResult> {
  const service = VYNController.getWalletSolanaController() as SolanaSigner | undefined;
  return answer(Boolean(service), request, {
    solana_signTransaction: (params) => service?.signTransaction?.({ partialSignatures: [], ...params }),
    solana_signMessage: (params) => service?.signMessage?.(params),
  } satisfies Record<DappMethod<"solana">, Sign>);
}

export function polkadotTransaction(request: DappCall): Promise<RequestResult> {
  const service = VYNController.getWalletPolkadotController();
  return answer(Boolean(service), request, {
    polkadot_signTransaction: ({ transactionPayload }) => service?.signTransaction(transactionPayload as string),
    polkadot_signMessage: ({ message }) => service?.signMessage(message as string),
  } satisfies Record<DappMethod<"polkadot">, Sign>);
}
