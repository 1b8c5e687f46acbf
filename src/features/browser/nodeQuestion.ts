import type { IAppWallet } from "~/chains/evm/wallet";
import { JsonRpcErrors, type RpcError } from "../dapps/errors";

/** The node's own error, without what the client library adds. */
export function answeredError(error: unknown): RpcError | undefined {
  for (let inner = Object(error); inner && typeof inner === "object"; inner = inner.cause) {
    if (inner.name !== "RpcRequestError") continue;
    const { code, details, message, data } = inner;
    // Pages read from it why a contract has refused.
    return { ...JsonRpcErrors.InternalError, data: { code, message: details ?? message, data } };
  }
  return undefined;
}

/** Hands a page's question on as it is. Another node is tried where none has answered, never where one has refused. */
export const askNode = (service: IAppWallet, chainId: number, method: string, params: unknown) =>
  service.withFailover(chainId, async (): Promise<{ data: unknown } | { error: RpcError }> => {
    const client = await service.providers[chainId]?.client();
    if (!client) return { error: JsonRpcErrors.InternalError };
    try {
      return { data: await client.request({ method, params } as never) };
    } catch (error) {
      const answered = answeredError(error);
      if (answered) return { error: answered };
      throw error;
    }
  });
