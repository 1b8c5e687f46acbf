import type { IAppWallet } from "~/chains/evm/wallet";
import { answeredError, JsonRpcErrors, type RpcError } from "../dapps/errors";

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
