/*
 * Maps a chain's family to the names of the screens that show, send and receive its assets.
 * Callers get a full set of four routes in any case, as a missing chain, a missing type or an
 * unlisted family falls back to the EVM set.
 */
import type { ChainType } from "~/chains/catalogue/types";
import { Screen_Name } from "~/services/screenNames";

const evm = {
  detail: Screen_Name.TokenDetail,
  send: Screen_Name.Send,
  receive: Screen_Name.Receive,
  transaction: Screen_Name.TransactionDetail,
};

/**
 * Families that spread `evm` first override just what differs, and so share its receive screen.
 * "vyn-chain" names all four itself, so a route added to `evm` has to be added there too, or the
 * types no longer match.
 */
const families: Partial<Record<ChainType, Record<keyof typeof evm, string>>> = {
  "vyn-chain": {
    detail: Screen_Name.TokenDetailVYN,
    send: Screen_Name.SendVYNChain,
    receive: Screen_Name.ReceiveVYNChain,
    transaction: Screen_Name.TransactionVYNDetail,
  },
  solana: {
    ...evm,
    detail: Screen_Name.TokenDetailSolana,
    send: Screen_Name.SendSolanaChain,
    transaction: Screen_Name.TransactionSolanaDetail,
  },
  cardano: {
    ...evm,
    detail: Screen_Name.TokenDetailCardano,
    send: Screen_Name.SendCardanoChain,
    transaction: Screen_Name.TransactionCardanoDetail,
  },
  tron: {
    ...evm,
    detail: Screen_Name.TokenDetailTron,
    send: Screen_Name.SendTronChain,
    transaction: Screen_Name.TransactionTronDetail,
  },
  polkadot: {
    ...evm,
    detail: Screen_Name.TokenDetailPolkadot,
    send: Screen_Name.SendPolkadotChain,
    transaction: Screen_Name.TransactionPolkadotDetail,
  },
};

/** The routes to the screens of a coin or token: each chain family has some of its own. */
export const assetRoutes = (chain?: { type?: ChainType }) => (chain?.type && families[chain.type]) || evm;
