import { ChainId } from "~/core/chainIds";
import { COIN_TYPES } from "./slip44";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "./tokens";
import type { ChainBalance, ChainRecord, SmartContractRecord } from "./types";

// Without a checksum: hashes would hold the first screen up.
const keyOf = ({ chainId, address }: Pick<SmartContractRecord, "chainId" | "address">) =>
  `${chainId}_${chainId > 0 ? address.toLowerCase() : address}`;
const builtIn = new Set([...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].map(keyOf));

/** Whether the token is in the app's own lists: only then its ticker can be trusted. */
export const isBuiltIn = (token: Pick<SmartContractRecord, "chainId" | "address">) => builtIn.has(keyOf(token));

const same = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/**
 * Under which id the market prices a token. Our own test tokens "BTC" and "ETH" take the coins' prices; any other token
 * is priced by its address, since anyone can create one with a known ticker.
 */
export function getCoinIdOrTokenId(
  contract: Pick<SmartContractRecord, "symbol" | "address" | "addressGetPrice">,
  chain: Pick<ChainRecord, "chainId" | "token_type">,
  name?: string,
): { type: "coin" | "token"; value: string } {
  const { chainId, token_type } = chain;
  if (isBuiltIn({ chainId, address: contract.address })) {
    const coin = COIN_TYPES.find(
      (entry) => same(entry.symbol, contract.symbol) && (name === undefined || same(entry.name, name)),
    );
    if (coin) return { type: "coin", value: `c${coin.coinType}` };
  }

  const coinNumber = chainId === ChainId.BASE || chainId === ChainId.LINEA ? chainId : token_type;
  return { type: "token", value: `c${coinNumber}_t${contract.addressGetPrice || contract.address}` };
}

/** The price id of a chain's own coin: "c60". The VYN chain's record holds a whole id already. */
export const nativeCoinId = ({ coin_type }: Pick<ChainRecord, "coin_type">) =>
  coin_type.startsWith("c") ? coin_type : `c${coin_type}`;

/** What a wallet holds of a chain's own coin, in whole coins. */
export const coinBalance = (chain: ChainRecord, balance: string): ChainBalance => ({
  balance,
  symbol: chain.symbol.toUpperCase(),
  chainId: chain.chainId,
  coin_id: nativeCoinId(chain),
  token_id: "",
});
