export interface NFTRecord {
  /** Chain id, contract and token id, or chain id and mint. It names the NFT, not its holder. */
  id: string;
  chainId: number;
  contractAddress: string;
  symbol: string;
  name: string;
  description: string;
  mediaUri: string;
  mediaType: "image" | "video" | "audio" | "unknown";
  metadataUri: string;
  collectionId: string;
  collectionContractAddress: string;
  collectionName: string;
  /** Decimal text. */
  quantity: string;
  decimals: number;
  tokenId?: string;
  standard: "ERC721" | "ERC1155" | "SPL";
}

export interface NftState {
  /** What each wallet owns, by EVM address, in the order it was first seen. */
  nftIds: Record<string, string[]>;
  /** What it does not want to see. The ids stay in `nftIds`. */
  hiddenNFTIds: Record<string, string[]>;
  /** One record for all the wallets that hold it; an id whose record is gone is skipped by readers. */
  nfts: Record<string, NFTRecord>;
  /** `hasFailed`: some services did not answer the last search. */
  stateQuery: { isLoading: boolean; hasFailed?: boolean };
}

export const initialState: NftState = { nftIds: {}, hiddenNFTIds: {}, nfts: {}, stateQuery: { isLoading: false } };
