import { NonEVMChainId } from "./chainIds";
import { getCheckSumAddress } from "./evmAddress";

/** A random UUID (version 4). Some become file names or salt a backup, hence the secure source. */
export function create_UUID(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = ((bytes[6] ?? 0) & 0x0f) | 0x40;
  bytes[8] = ((bytes[8] ?? 0) & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
}

/** "c60_t0xAB" → { coin: 60, token_id: "0xAB" } */
export function exportCoinAndTokenId(id: string): { coin: number; token_id: string } {
  const [coin = "", token = ""] = id.split("_");
  return { coin: Number.parseInt(coin.slice(1), 10) || 0, token_id: token.slice(1) };
}

export const checkIsValidIdContract = (id?: string | null) => Boolean(id?.trim().includes("_"));

/**
 * A token's id in the stored state: "56_0xAb…". An EVM address stands in it with its checksum, so that a token is one
 * and the same however its address was written.
 */
export const constructTokenId = (chainId: number, address: string) =>
  `${chainId}_${getCheckSumAddress(address, chainId)}`;

export const constructNFTId = (chainId: number, contract: string, tokenId: string | number = "") =>
  constructTokenId(chainId, contract) + (chainId === NonEVMChainId.SOL ? "" : `_${tokenId}`);
