import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainReading, ChainRecord } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { loadTools } from "./loadTools";
import type { EvmProvider } from "./nodes/provider";

export interface TokenBalance {
  /** Chain id, "_" and the address. */
  id: string;
  /** The token's symbol. */
  currency: string;
  /** Decimal text in whole tokens. */
  balance: string;
  chainId: number;
}

export interface EvmReading extends ChainReading {
  tokens: Record<string, TokenBalance>;
}

// In lower case: computing the checksum for each of a thousand tokens would be slow.
const addressOf = (tokenId: string) => tokenId.slice(tokenId.indexOf("_") + 1).toLowerCase();

/** Reads an account's coin and tokens with one request. Throws when the node fails. */
export async function readChain(
  provider: EvmProvider,
  chain: ChainRecord,
  wallet: string,
  tokenIds: string[],
): Promise<EvmReading> {
  const { chainId } = chain;
  const ids = tokenIds.filter((id) => checkIsAddress(addressOf(id)));
  const { readHoldings } = await loadTools();
  const { coin, tokens } = await readHoldings(provider, wallet, ids.map(addressOf));
  const read = ids.flatMap((id): [string, TokenBalance][] => {
    const token = tokens.get(addressOf(id));
    if (!token) return [];
    const { symbol, units, decimals } = token;
    return [[id, { id, currency: symbol, balance: formatBigNumber(units, decimals), chainId }]];
  });
  return {
    wallet,
    coin: coinBalance(chain, formatBigNumber(coin)),
    tokens: Object.fromEntries(read),
  };
}
