import { type Abi, type Address, BaseError, CallExecutionError, type PublicClient, RawContractError } from "viem";
import { abiERC721, abiERC1155 } from "~/core/abis";
import type { NFTRecord } from "~/store/nft/state";
import { clientOf } from "./nodes/client";
import type { EvmNode } from "./types";

/** Names one NFT to its contract. */
export type Piece = Pick<NFTRecord, "standard" | "contractAddress" | "tokenId">;

/** The contract itself reverts. A busy node often rejects requests with nearly the same message. */
const isRefusal = (error: unknown) =>
  error instanceof BaseError && error.walk((cause) => cause instanceof RawContractError) !== null;

/** The contract has answered, but not in this form. */
const isUnreadable = (error: unknown) =>
  error instanceof BaseError && error.walk((cause) => cause instanceof CallExecutionError) === null;

/** Simultaneous reads are batched in one request. */
async function clientFor(provider: EvmNode) {
  await provider.client();
  return clientOf(provider.chainId, provider.url, "called");
}

/** A contract's answer; undefined when it reverts. Throws when the node does not answer. */
async function ask<Answer>(
  client: PublicClient,
  contract: string,
  abi: Abi,
  functionName: string,
  args: unknown[],
  blockNumber?: bigint,
) {
  try {
    return (await client.readContract({
      address: contract as Address,
      abi,
      functionName,
      args,
      blockNumber,
    })) as Answer;
  } catch (error) {
    if (isRefusal(error)) return undefined;
    // Without the node's words: those of a busy one can sound like a revert.
    throw new Error(`No answer to ${functionName}`, { cause: error });
  }
}

/**
 * The node's newest block. There may be several nodes behind one address: reading at this block fails on those that
 * lag.
 */
async function newestBlock(client: PublicClient, since: bigint) {
  const newest = await client.getBlockNumber({ cacheTime: 0 });
  if (newest < since) throw new Error("This node is behind the others");
  return newest;
}

async function countWith(
  client: PublicClient,
  { standard, contractAddress, tokenId = "" }: Piece,
  account: string,
  since?: bigint,
) {
  const id = BigInt(tokenId);
  const block = since === undefined ? undefined : await newestBlock(client, since);
  if (standard === "ERC1155")
    return (await ask<bigint>(client, contractAddress, abiERC1155, "balanceOf", [account, id], block)) ?? 0n;
  const owner = await ask<string>(client, contractAddress, abiERC721, "ownerOf", [id], block);
  return owner?.toLowerCase() === account.toLowerCase() ? 1n : 0n;
}

/** How many units of an NFT an account has. Throws when the node does not answer, or lacks the block `since`. */
export const countNFT = async (provider: EvmNode, piece: Piece, account: string, since?: bigint) =>
  countWith(await clientFor(provider), piece, account, since);

/** Whether the account is a holder according to any of these nodes. */
export async function isHeldBySome(
  clients: PublicClient[],
  piece: Piece,
  account: string,
  since?: bigint,
): Promise<boolean> {
  const counts = await Promise.all(clients.map((client) => countWith(client, piece, account, since).catch(() => 0n)));
  return counts.some((count) => count > 0n);
}

/** Whether a contract is an ERC-721 collection. Throws when the node does not answer. */
export const isCollection = async (client: PublicClient, contract: string) =>
  (await ask<boolean>(client, contract, abiERC721, "supportsInterface", ["0x80ac58cd"])) === true;

/** The address of an NFT's metadata, and the standard by which the contract answered. */
export async function findDescription(provider: EvmNode, contract: string, tokenId: string) {
  const client = await clientFor(provider);
  const id = [BigInt(tokenId)];
  const single = await ask<string>(client, contract, abiERC721, "tokenURI", id);
  if (single !== undefined) return { uri: single, standard: "ERC721" } as const;
  const edition = await ask<string>(client, contract, abiERC1155, "uri", id);
  return edition === undefined ? undefined : ({ uri: edition, standard: "ERC1155" } as const);
}

/** The name of an ERC-721 collection; empty when it has none that can be read, for which no other node is to blame. */
export async function nameCollection(provider: EvmNode, contract: string) {
  const client = await clientFor(provider);
  const read = (field: "name" | "symbol") =>
    ask<string>(client, contract, abiERC721, field, []).catch((error) => {
      if (!isUnreadable(error.cause)) throw error;
    });
  const [name, symbol] = await Promise.all([read("name"), read("symbol")]);
  return { name: name ?? "", symbol: symbol ?? "" };
}
