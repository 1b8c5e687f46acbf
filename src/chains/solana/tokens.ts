/*
 * Builds a token's record from its mint address. describeToken reads the mint and its metadata
 * account from the chain in one call, and the mint's decimals decide whether there is a token.
 * Name and symbol come from the first source that has them: the app's list, the metadata, then the
 * explorer's HTTP API.
 */
import { NonEVMChainId } from "~/core/chainIds";
import { drawKey } from "~/core/texts";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import { decimalsIn, nodes } from "./client";
import { idOfMint } from "./ids";
import { findListedToken } from "./listedTokens";
import { readMetadata } from "./metadata";
import { metadataAccountOf } from "./programAddresses";

interface Described {
  name: string;
  symbol: string;
}

const getUtilApiKey = () => drawKey(buildConfig.SOLSCAN_TOKENS);

async function askExplorer(tokenAddress: string): Promise<Described | undefined> {
  const headers = { token: getUtilApiKey() };
  const { data } = await apiClient.get(`${buildConfig.SOLSCAN_API}/token/meta`, { tokenAddress }, { headers });
  // An answer without a symbol counts as no description, so describeToken returns null.
  return data?.symbol ? data : undefined;
}

/** Whether a token stands at this address. */
export const isToken = async (address: string) =>
  (await findListedToken(address)) !== undefined || decimalsIn(await nodes.mainet.accountAt(address)) !== undefined;

/** The record of a token by its address; null when there is none. Its decimals are always the chain's. */
export async function describeToken(address: string, client = nodes.mainet) {
  const [mint, metadata] = await client.accountsAt([address, metadataAccountOf(address)]);
  const decimal = decimalsIn(mint);
  if (decimal === undefined) return null;
  const written = readMetadata(metadata);
  // The explorer is asked only when the list yields no entry and the metadata has no symbol.
  const described =
    (await attempt(() => findListedToken(address))) ?? (written?.symbol ? written : await askExplorer(address));
  if (!described) return null;
  const { name, symbol } = described;
  const chainId = NonEVMChainId.SOL;
  return { id: idOfMint(address), address, name, symbol, decimal, chainId, token_id: `c501_t${address}` };
}
