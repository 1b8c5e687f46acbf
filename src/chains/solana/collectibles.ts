import { NonEVMChainId } from "~/core/chainIds";
import { nftMediaTypeFromMimeType } from "~/core/web";
import type { NFTFetchResult } from "~/payments/nftTransfers";
import { fetchNFTDocument } from "~/services/nftDocuments";
import { readState } from "~/store/access";
import type { NFTRecord } from "~/store/nft/state";
import type { SolanaClient } from "./client";
import { idOfMint } from "./ids";
import { type Metadata, readMetadata } from "./metadata";
import { metadataAccountOf, TOKEN } from "./programAddresses";

interface Holding {
  account: { data: { parsed: { info: { mint: string; tokenAmount: { amount: string; decimals: number } } } } };
}

type Filter = { mint: string } | { programId: string };

async function holdingsOf(client: SolanaClient, owner: string, filter: Filter) {
  const options = { encoding: "jsonParsed", commitment: "confirmed" };
  const { value } = await client.ask<{ value: Holding[] }>("getTokenAccountsByOwner", owner, filter, options);
  return value.map(({ account }) => account.data.parsed.info);
}

/** Throws when the node does not answer. */
export const isHeldBy = async (client: SolanaClient, owner: string, mint: string): Promise<boolean> =>
  (await holdingsOf(client, owner, { mint })).some(({ tokenAmount }) => tokenAmount.amount !== "0");

/** When the metadata's host does not answer, the known data stays. */
async function describe(mint: string, { name: title, symbol, uri }: Metadata): Promise<NFTRecord> {
  const id = idOfMint(mint);
  const known = readState().nft.nfts[id];
  const document = await fetchNFTDocument(uri);
  const { name, description, image, collectionName, mimeType } = document ?? {};
  const byType = nftMediaTypeFromMimeType(mimeType ?? "");
  return {
    id,
    chainId: NonEVMChainId.SOL,
    contractAddress: mint,
    symbol,
    name: name || known?.name || title,
    description: description || known?.description || title,
    mediaUri: image ?? known?.mediaUri ?? "",
    mediaType: document ? (byType === "unknown" && image ? "image" : byType) : (known?.mediaType ?? "unknown"),
    metadataUri: uri,
    collectionId: id,
    collectionContractAddress: mint,
    collectionName: collectionName || known?.collectionName || title,
    standard: "SPL",
    quantity: "1",
    decimals: 0,
  };
}

/** The records of these mints, without those that are no collectibles or cannot be read. */
async function describeAll(client: SolanaClient, mints: string[]): Promise<NFTRecord[]> {
  const written = await client.accountsAt(mints.map(metadataAccountOf));
  const records = mints.map(async (mint, at) => {
    const metadata = readMetadata(written[at]);
    return metadata && describe(mint, metadata);
  });
  return (await Promise.all(records)).filter((record) => record !== undefined);
}

/** An account's collectibles: tokens of which it has one, without decimals. Throws when the node does not answer. */
async function collectiblesOf(client: SolanaClient, owner: string, filter: Filter): Promise<string[]> {
  const held = await holdingsOf(client, owner, filter);
  return held.flatMap(({ mint, tokenAmount: { amount, decimals } }) => (amount === "1" && !decimals ? mint : []));
}

export const findCollectibles = async (client: SolanaClient, owner: string): Promise<NFTRecord[]> =>
  describeAll(client, await collectiblesOf(client, owner, { programId: TOKEN }));

/** One of them, by its mint. An account's other tokens are none, though it holds them as well. */
export async function findCollectible(client: SolanaClient, owner: string, mint: string): Promise<NFTFetchResult> {
  const owned = await collectiblesOf(client, owner, { mint });
  if (!owned.length) return { nft: null, error: "not_owner" };
  const [nft] = await describeAll(client, owned);
  return nft ? { nft, error: null } : { nft: null, error: "not_found" };
}
