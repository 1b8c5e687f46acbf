import { createMultiDimensionArray } from "~/core/lists";
import { withPlainNames } from "~/core/plainText";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import { keepLast } from "../keepLast";
import type { RootState } from "../types";
import { mainWallet } from "../wallet/selectors";
import type { NFTRecord, NftState } from "./state";

interface Options {
  excludeHidden?: boolean;
}

/** One collection on the NFT tab. */
export interface NFTCollectionCard {
  collectionId: string;
  collectionName: string;
  /** In the order in which the wallet came by them. */
  nftIds: string[];
  /** Its picture is the cover. */
  firstNFT: NFTRecord;
}

/** How many collections stand side by side on the NFT tab. */
export const COLLECTIONS_IN_ROW = 2;

/** One chain on the NFT tab, with its collections row by row. */
export interface NFTDashboardSection {
  section: { chainId: number };
  collectionIds: string[];
  data: NFTCollectionCard[][];
}

/** The placeholder for an unknown NFT. */
const defaultNFT: NFTRecord = {
  id: "",
  chainId: 1,
  contractAddress: "",
  symbol: "",
  name: "",
  description: "",
  mediaUri: "",
  mediaType: "unknown",
  metadataUri: "",
  collectionId: "",
  collectionContractAddress: "",
  collectionName: "",
  quantity: "0",
  decimals: 0,
  tokenId: "",
  standard: "ERC721",
};

const NONE: string[] = [];
const nftState = (state: RootState) => state.nft;
const mainAddress = (state: RootState) => mainWallet(state)?.address ?? "";

/** A wallet's ids. States that an early version has stored may lack the hidden ones. */
function idsOf({ nftIds, hiddenNFTIds }: NftState, wallet: string, { excludeHidden }: Options = {}): string[] {
  const ids = nftIds[wallet] ?? NONE;
  const hidden = new Set((excludeHidden && hiddenNFTIds?.[wallet]) || NONE);
  return hidden.size ? ids.filter((id) => !hidden.has(id)) : ids;
}

const recordsOf = ({ nfts }: NftState, ids: string[]) =>
  ids.flatMap((id) => (nfts[id] ? withPlainNames(nfts[id]) : []));

/** The NFT tab: what the main wallet shows, by chain and collection. Chains that are no EVM chains come last. */
export const nftDashboardSelector = createAppSelector([nftState, mainAddress], (nft, wallet) => {
  const chains = new Map<number, Map<string, NFTCollectionCard>>();
  for (const record of recordsOf(nft, idsOf(nft, wallet, { excludeHidden: true }))) {
    const { chainId, collectionId, collectionName } = record;
    const cards = chains.get(chainId) ?? new Map<string, NFTCollectionCard>();
    const card = cards.get(collectionId) ?? { collectionId, collectionName, nftIds: [], firstNFT: record };
    card.nftIds.push(record.id);
    chains.set(chainId, cards.set(collectionId, card));
  }
  const order = ([a]: [number, unknown], [b]: [number, unknown]) =>
    a >= 0 && b >= 0 ? a - b : Number(a < 0) - Number(b < 0);
  const sections = [...chains].sort(order).map(
    ([chainId, cards]): NFTDashboardSection => ({
      section: { chainId },
      collectionIds: [...cards.keys()],
      data: createMultiDimensionArray([...cards.values()], COLLECTIONS_IN_ROW),
    }),
  );
  return { sections };
});

/** The records of these ids, as far as there are any, without those that the main wallet hides if one wants that. */
export function nftsFromIds(state: RootState, nftIds: string[], { excludeHidden }: Options = {}): NFTRecord[] {
  const hidden = new Set((excludeHidden && state.nft.hiddenNFTIds?.[mainAddress(state)]) || NONE);
  return recordsOf(
    state.nft,
    nftIds.filter((id) => !hidden.has(id)),
  );
}

export const nftsFromIdsSelector = createAppSelector([nftsFromIds], (nfts) => nfts);

const plain = keepLast(withPlainNames<NFTRecord>);

/** The record, or one with an empty id. */
export const nftFromId = (state: RootState, id: string): NFTRecord => plain(state.nft.nfts[id] ?? defaultNFT);
export const nftFromIdSelector = nftFromId;

/** The main wallet's NFTs, without ids that have lost their record. */
export const nftIdsQuery = (state: RootState, options?: Options): string[] =>
  idsOf(state.nft, mainAddress(state), options).filter((id) => id in state.nft.nfts);
export const nftIdsSelector = createAppSelector([nftIdsQuery], (ids) => ids);

export const loadingNFTsSelector = createFieldSelector((state) => state.nft.stateQuery.isLoading);
export const failedNFTsSelector = createFieldSelector((state) => state.nft.stateQuery.hasFailed ?? false);

// For workflows: the records as they are at this moment.

/** All of a wallet's records, hidden ones included. */
export const allNFTsOfWalletSelector =
  (wallet: string, options?: Options) =>
  ({ nft }: RootState): NFTRecord[] =>
    recordsOf(nft, idsOf(nft, wallet, options));

export const nftsByWalletByChainSelector = (wallet: string, chainId: number) => (state: RootState) =>
  allNFTsOfWalletSelector(wallet)(state).filter((nft) => nft.chainId === chainId);

export const erc1155NFTsSelector = (wallet: string, options?: Options) => (state: RootState) =>
  allNFTsOfWalletSelector(wallet, options)(state).filter(({ standard }) => standard === "ERC1155");
