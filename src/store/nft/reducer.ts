/*
 * Keeps the NFT slice: id lists per wallet, hidden ids per wallet, and one shared record per NFT.
 * Finds and additions go through `include` and `merge`, so ids stay unique and records are updated
 * field by field. A search starts by resetting `stateQuery`, may be marked as failed along the
 * way, and ends with `DONE_FETCH_NFTS`.
 */
import {
  ADD_NFT_SUCCESS,
  DONE_FETCH_NFTS,
  FETCH_NFTS,
  FETCH_NFTS_BY_CHAIN,
  FETCH_NFTS_FAILED,
  FETCH_NFTS_SUCCESS,
  HIDE_NFT,
  type NftAction,
  REMOVE_NFT,
  UPDATE_NFT_QUANTITY,
} from "./actions";
import { initialState, type NFTRecord, type NftState } from "./state";

type Lists = Record<string, string[]>;

/**
 * The set keeps the first place of each id: `b, c` and then `a, b` gives `b, c, a`.
 */
const include = (lists: Lists, wallet: string, ids: string[]): Lists => ({
  ...lists,
  [wallet]: [...new Set([...(lists[wallet] ?? []), ...ids])],
});

const exclude = (lists: Lists, wallet: string, id: string): Lists => ({
  ...lists,
  [wallet]: (lists[wallet] ?? []).filter((known) => known !== id),
});

/** Fields that a new record lacks keep their stored values. */
const merge = (stored: NftState["nfts"], found: NFTRecord[]) => ({
  ...stored,
  ...Object.fromEntries(found.map((nft) => [nft.id, { ...stored[nft.id], ...nft }])),
});

export function nftReducer(state = initialState, action: NftAction): NftState {
  switch (action.type) {
    case FETCH_NFTS:
    case FETCH_NFTS_BY_CHAIN:
      // Replaces the whole query state, so that a failure of the last search is forgotten.
      return { ...state, stateQuery: { isLoading: true } };
    case FETCH_NFTS_FAILED:
      // `isLoading` stays as it is, since other chains may still be answering.
      return { ...state, stateQuery: { ...state.stateQuery, hasFailed: true } };
    case DONE_FETCH_NFTS:
      return { ...state, stateQuery: { ...state.stateQuery, isLoading: false } };
    case FETCH_NFTS_SUCCESS: {
      const { walletAddress, nfts } = action.payload.data;
      const ids = nfts.map(({ id }) => id);
      // Hidden ids are left alone: a search must not bring back what the user has hidden.
      return { ...state, nftIds: include(state.nftIds, walletAddress, ids), nfts: merge(state.nfts, nfts) };
    }
    case ADD_NFT_SUCCESS: {
      const { walletAddress, nft } = action.payload.data;
      return {
        ...state,
        nftIds: include(state.nftIds, walletAddress, [nft.id]),
        hiddenNFTIds: exclude(state.hiddenNFTIds, walletAddress, nft.id),
        nfts: merge(state.nfts, [nft]),
      };
    }
    case REMOVE_NFT: {
      const { walletAddress, nftId } = action.payload.data;
      // The record goes for every wallet, but only this wallet's list loses the id. Others keep
      // theirs, and the NFT shows again there once a record is stored anew.
      const { [nftId]: _removed, ...nfts } = state.nfts;
      return { ...state, nftIds: exclude(state.nftIds, walletAddress, nftId), nfts };
    }
    case UPDATE_NFT_QUANTITY: {
      const { nftId, quantity } = action.payload.data;
      const nft = state.nfts[nftId];
      return nft ? { ...state, nfts: { ...state.nfts, [nftId]: { ...nft, quantity } } } : state;
    }
    case HIDE_NFT: {
      const { walletAddress, nftId } = action.payload.data;
      return { ...state, hiddenNFTIds: include(state.hiddenNFTIds, walletAddress, [nftId]) };
    }
    default:
      return state;
  }
}
