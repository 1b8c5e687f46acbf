import { formatBigNumber } from "~/core/amounts";
import { getCheckSumAddress, isAddress } from "~/core/evmAddress";
import { constructNFTId, constructTokenId } from "~/core/ids";
import { attempt } from "~/platform/attempt";
import type { NFTListItem } from "~/services/indexerApi";
import { fetchNFTDocument, type NFTDocument, readNFTDocument } from "~/services/nftDocuments";
import { nftUriResolver } from "~/services/nftUri";
import { readState } from "~/store/access";
import type { NFTRecord } from "~/store/nft/state";
import { loadTools } from "./loadTools";
import type { IAppWallet } from "./wallet";

export type Standard = "ERC721" | "ERC1155";
type Names = { name: string; symbol: string };

const isStandard = (standard: unknown): standard is Standard => standard === "ERC721" || standard === "ERC1155";

/** A contract's name does not change, so each is asked once. */
const names = new Map<string, Promise<Names | undefined>>();

/** What a collection's contract calls it; undefined when no node answers. */
export function nameCollection(service: IAppWallet, chainId: number, contract: string): Promise<Names | undefined> {
  const key = constructTokenId(chainId, contract);
  const ask = async () => {
    const tools = await loadTools();
    return service.withFailover(chainId, (provider) => tools.nameCollection(provider, getCheckSumAddress(contract)));
  };
  const asking = names.get(key) ?? attempt(ask);
  names.set(key, asking);
  asking.then((answer) => answer ?? names.delete(key));
  return asking;
}

export const titleOf = (tokenId: string, collection = "") => `${collection} #${tokenId}`.trim();

/** An entry of the list service as a record; undefined for what is neither ERC-721 nor ERC-1155. */
export async function readListed(
  service: IAppWallet,
  chainId: number,
  item: NFTListItem,
): Promise<NFTRecord | undefined> {
  const { contract_type: standard, token_id: tokenId } = item;
  const contractAddress = isAddress(String(item.token_address));
  if (!isStandard(standard) || !contractAddress || !/^\d+$/.test(String(tokenId))) return undefined;

  const metadata =
    typeof item.metadata === "string" ? await attempt(() => JSON.parse(`${item.metadata}`)) : item.metadata;
  const listed = await readNFTDocument(metadata, tokenId);
  const uri = nftUriResolver(item.token_uri, tokenId);
  // The service's copy spares a request to an unknown host.
  const document = listed?.image ? listed : await fetchNFTDocument(uri, tokenId);
  const nft = await describe(service, { chainId, contractAddress, tokenId, standard }, uri, document);
  const decimals = listed?.decimals || nft.decimals;
  return {
    ...nft,
    symbol: item.symbol || nft.symbol,
    name: nft.name || item.name || `#${tokenId}`,
    quantity: item.amount ? formatBigNumber(item.amount, decimals) : "1",
    decimals,
  };
}

interface Place {
  chainId: number;
  contractAddress: string;
  tokenId: string;
  standard: Standard;
}

/** A record without a quantity. When the metadata's host does not answer, the known data stays. */
export async function describe(
  service: IAppWallet,
  { chainId, contractAddress, tokenId, standard }: Place,
  uri: string,
  document: NFTDocument | undefined,
): Promise<NFTRecord> {
  const id = constructNFTId(chainId, contractAddress, tokenId);
  const known = readState().nft.nfts[id];
  const contract = standard === "ERC721" ? await nameCollection(service, chainId, contractAddress) : undefined;
  return {
    id,
    chainId,
    contractAddress,
    symbol: contract?.symbol ?? known?.symbol ?? "",
    name: document ? document.name || titleOf(tokenId, contract?.name) : (known?.name ?? ""),
    description: document ? document.description : (known?.description ?? ""),
    mediaUri: document ? document.image : (known?.mediaUri ?? ""),
    mediaType: document?.image ? "image" : "unknown",
    // A picture that is stored on the chain may be long, and can be read there again.
    metadataUri: uri.startsWith("data:") ? "" : uri,
    collectionId: constructTokenId(chainId, contractAddress),
    collectionContractAddress: contractAddress,
    collectionName: contract?.name || document?.name.split(" #")[0] || (known?.collectionName ?? ""),
    quantity: "1",
    decimals: standard === "ERC1155" ? (document?.decimals ?? known?.decimals ?? 0) : 0,
    tokenId,
    standard,
  };
}
