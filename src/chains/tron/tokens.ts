import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { constructTokenId } from "~/core/ids";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import type { TronClient, TronHoldings } from "./client";
import { getTRC20AddressFromId } from "./hexAddress";

/**
 * An owner's tokens by their ids; those that cannot be read are missing. An account without TRX does not exist yet and
 * lists no tokens: then each contract is asked.
 */
export async function readTokens(client: TronClient, owner: string, account: TronHoldings | undefined, ids: string[]) {
  const held: Record<string, string> = Object.assign({}, ...(account?.trc20 ?? []));
  const read = ids.map((id) =>
    attempt(async () => {
      const contract = getTRC20AddressFromId(id);
      const units = account ? BigInt(held[contract] ?? 0) : await client.tokenBalanceOf(contract, owner);
      return [id, { balance: units ? formatBigNumber(units, await client.decimalsOf(contract)) : "0" }] as const;
    }),
  );
  return Object.fromEntries((await Promise.all(read)).filter((one) => one !== undefined));
}

interface Described {
  name?: string;
  symbol?: string;
  decimals?: number;
}

async function askExplorer(contract: string): Promise<Described> {
  const { data } = await apiClient.get(`${buildConfig.TRONSCAN_API_URL}/api/token_trc20`, { contract });
  return data?.trc20_tokens?.[0] ?? {};
}

/** The record of a token by its address; null when there is none, or when its decimals cannot be read. */
export async function describeToken(client: TronClient, address: string, hasExplorer: boolean) {
  const [ownSymbol, ownDecimals] = await Promise.all([
    attempt(() => client.symbolOf(address)),
    attempt(() => client.decimalsOf(address)),
  ]);
  const isComplete = ownSymbol !== undefined && ownDecimals !== undefined;
  const listed = isComplete || !hasExplorer ? {} : await askExplorer(address);
  const decimal = ownDecimals ?? listed.decimals;
  if (decimal === undefined) return null;
  const symbol = (listed.symbol || ownSymbol || "Unknown").toUpperCase();
  return {
    id: constructTokenId(NonEVMChainId.TRON, address),
    address,
    name: listed.name || (symbol === "UNKNOWN" ? "Unknown" : symbol),
    symbol,
    decimal,
    chainId: NonEVMChainId.TRON,
    token_id: `c195_t${address}`,
  };
}
