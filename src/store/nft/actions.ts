import type { NFTRecord } from "./state";

export const FETCH_NFTS = "FETCH_NFTS";
export const FETCH_NFTS_BY_CHAIN = "FETCH_NFTS_BY_CHAIN";
export const FETCH_NFTS_SUCCESS = "FETCH_NFTS_SUCCESS";
export const FETCH_NFTS_FAILED = "FETCH_NFTS_FAILED";
export const DONE_FETCH_NFTS = "DONE_FETCH_NFTS";
export const ADD_NFT = "ADD_NFT";
export const ADD_NFT_SUCCESS = "ADD_NFT_SUCCESS";
export const REMOVE_NFT = "REMOVE_NFT";
export const UPDATE_NFT_QUANTITY = "UPDATE_NFT_QUANTITY";
export const HIDE_NFT = "HIDE_NFT";

// `walletAddress` is the wallet's EVM address, for Solana's NFTs too.

/** Asks the workflows for the main wallet's NFTs. */
export const fetchNFTs = () => ({ type: FETCH_NFTS }) as const;

export const fetchNFTsByChain = (chainId: number) =>
  ({ type: FETCH_NFTS_BY_CHAIN, payload: { data: { chainId } } }) as const;

export const fetchNFTsSuccess = (walletAddress: string, nfts: NFTRecord[]) =>
  ({ type: FETCH_NFTS_SUCCESS, payload: { data: { walletAddress, nfts } } }) as const;

/** Some chain's NFTs could not be listed: there may be more than one sees. */
export const fetchNFTsFailed = () => ({ type: FETCH_NFTS_FAILED }) as const;

export const doneFetchNFTs = () => ({ type: DONE_FETCH_NFTS }) as const;

/** Asks the workflows to file an NFT under the main wallet. */
export const addNFT = (nft: NFTRecord) => ({ type: ADD_NFT, payload: { data: { nft } } }) as const;

export const addNFTSuccess = (walletAddress: string, nft: NFTRecord) =>
  ({ type: ADD_NFT_SUCCESS, payload: { data: { walletAddress, nft } } }) as const;

export const removeNFT = (walletAddress: string, nftId: string) =>
  ({ type: REMOVE_NFT, payload: { data: { walletAddress, nftId } } }) as const;

export const updateNFTQuantity = (nftId: string, quantity: string) =>
  ({ type: UPDATE_NFT_QUANTITY, payload: { data: { nftId, quantity } } }) as const;

export const hideNFT = (walletAddress: string, nftId: string) =>
  ({ type: HIDE_NFT, payload: { data: { walletAddress, nftId } } }) as const;

export type NftAction = ReturnType<
  | typeof fetchNFTs
  | typeof fetchNFTsByChain
  | typeof fetchNFTsSuccess
  | typeof fetchNFTsFailed
  | typeof doneFetchNFTs
  | typeof addNFTSuccess
  | typeof removeNFT
  | typeof updateNFTQuantity
  | typeof hideNFT
>;
