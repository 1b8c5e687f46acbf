/*
 * Finds the NFTs of an account in two rounds and cuts a page from the outcome. The log first gives
 * each piece that ever arrived; the contracts are then asked what is still there, since a piece
 * may have been passed on. Nothing is remembered, so each page repeats both rounds.
 */
import { encodeFunctionData, type Hex, pad, parseAbi, toEventSelector, toHex } from "viem";
import type { Chain } from "../chain";
import { type Collection, collectionsOf } from "../collectibles";
import type { Call } from "../node";

const abi = parseAbi([
  "function ownerOf(uint256 id) view returns (address)",
  "function balanceOf(address owner, uint256 id) view returns (uint256)",
]);
const TRANSFER = toEventSelector("Transfer(address,address,uint256)");
const TRANSFER_SINGLE = toEventSelector("TransferSingle(address,address,address,uint256,uint256)");

interface Piece {
  collection: Collection;
  id: bigint;
}

/** Every piece that has ever come to an account, by the chain's own log. */
async function findArrivals(chain: Chain, chainId: number, account: Hex): Promise<Piece[]> {
  const listed = collectionsOf(chainId).filter(({ isUnlisted }) => !isUnlisted);
  // Indexed addresses stand in a log as 32-byte words, so the account needs its leading zeros to
  // match.
  const to = pad(account);
  const logs: unknown[] = await chain.ask(
    ...listed.map(({ address, standard }): Call => {
      // A null matches anything. The receiver is the second indexed argument of Transfer but the
      // third of TransferSingle, after the operator and the sender, hence one more null.
      const topics = standard === "ERC721" ? [TRANSFER, null, to] : [TRANSFER_SINGLE, null, null, to];
      return ["eth_getLogs", { address, topics, fromBlock: "0x0" }];
    }),
  );
  return listed.flatMap((collection, at) => {
    const found = logs[at] as { topics: Hex[]; data: Hex }[];
    // An ERC721 id is indexed and so is the fourth topic. TransferSingle carries id and amount in
    // its data, where "0x" and the first 64 digits are the id.
    const ids = found.map(({ topics, data }) =>
      BigInt((collection.standard === "ERC721" && topics[3]) || data.slice(0, 66)),
    );
    // A piece that left and came back has two logs. A Set compares bigints by value, so it is
    // listed once.
    return [...new Set(ids)].map((id) => ({ collection, id }));
  });
}

async function findHeld(chain: Chain, chainId: number, account: Hex) {
  const arrived = await findArrivals(chain, chainId, account);
  const answers = await chain.ask(
    ...arrived.map(({ collection, id }): Call => {
      const isSingle = collection.standard === "ERC721";
      const data = isSingle
        ? encodeFunctionData({ abi, functionName: "ownerOf", args: [id] })
        : encodeFunctionData({ abi, functionName: "balanceOf", args: [account, id] });
      return ["eth_call", { to: collection.address, data }, "latest"];
    }),
  );
  return arrived.flatMap((piece, at) => {
    const answer = BigInt(answers[at] ?? 0);
    // ownerOf answers with a padded address, so both sides are compared as numbers, which also
    // ignores the case of letters. The account's own piece becomes 1n, somebody else's 0n, and
    // zero is dropped below.
    const amount = piece.collection.standard === "ERC1155" ? answer : BigInt(answer === BigInt(account));
    return amount ? [{ ...piece, amount }] : [];
  });
}

/** One page of what an account holds, as the list service tells it. Its pages follow one another by a cursor. */
export async function listNfts(chain: Chain, chainId: number, account: Hex, query: URLSearchParams) {
  const held = await findHeld(chain, chainId, account);
  const [size, from] = [Number(query.get("limit") ?? 100), Number(query.get("cursor") ?? 0)];
  const result = held.slice(from, from + size).map(({ collection, id, amount }) => ({
    token_address: collection.address.toLowerCase(),
    token_id: query.get("format") === "hex" ? toHex(id) : String(id),
    owner_of: account.toLowerCase(),
    amount: String(amount),
    contract_type: collection.standard,
    name: collection.name,
    symbol: collection.symbol,
    token_uri: collection.uri.join(collection.standard === "ERC721" ? String(id) : ""),
    metadata: null,
  }));
  // The cursor is the offset of the next page as text. With 250 pieces and a limit of 100 it is
  // "100", then "200", then null.
  const cursor = from + size < held.length ? String(from + size) : null;
  return Response.json({ status: "SYNCED", page: from / size, page_size: size, cursor, result });
}
