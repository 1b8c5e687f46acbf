import { buildConfig } from "~/platform/config";

/** Where the app finds what an NFT points to. */
export function nftUriResolver(uri?: string | null, tokenId?: string | number): string {
  if (!uri) return "";
  const url = uri.replace(/^ipfs:\/\//, buildConfig.IPFS_GATEWAY).replace(/^ar:\/\//, buildConfig.ARWEAVE_GATEWAY);
  if (!/^\d+$/.test(String(tokenId))) return url;
  // One address may serve a whole collection: the id goes in as 64 hexadecimal digits.
  return url.replace("{id}", BigInt(String(tokenId)).toString(16).padStart(64, "0"));
}
