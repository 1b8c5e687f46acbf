/*
 * Describes Solana as plain data for both its main network and its devnet. The two entries share
 * coin and token types, and the single coin, wrapped coin and token list stand beside them for the
 * whole record.
 */
import { NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { TETHER } from "../pictures";

/**
 * SOL and WSOL both have 9 decimals, so 1 SOL is 1,000,000,000 base units in either form. Token
 * addresses are base58, where case matters, so they must not be lower-cased as EVM addresses can
 * be.
 */
export const solana: Chain = {
  id: NonEVMChainId.SOL,
  type: "solana",
  mainet: {
    name: "Solana Main Network",
    rpcUrl: buildConfig.SOLANA_CHAIN,
    symbol: "SOL",
    coin_type: "501",
    token_type: "501",
    explorerUrl: "https://explorer.solana.com/",
    protocol: "SPL",
  },
  testnet: {
    name: "Solana Devnet",
    rpcUrl: buildConfig.SOLANA_CHAIN_TESTNET,
    symbol: "SOL",
    coin_type: "501",
    token_type: "501",
    explorerUrl: "https://explorer.solana.com/?cluster=devnet",
    protocol: "SPL",
  },
  coin: { name: "Solana", symbol: "SOL", address: "sol", decimals: 9, logoURI: "crypto/sol.png" },
  wrappedCoin: {
    symbol: "WSOL",
    name: "Wrapped SOL",
    address: "So11111111111111111111111111111111111111112",
    decimals: 9,
  },
  color: "#14DE8A",
  reportName: "SOLANA",
  memoId: 65001,
  furtherNodes: { own: [], public: buildConfig.SOLANA_PUBLIC_RPC },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  labels: {
    title: "Solana Main Network",
    shortName: "SOL",
    tokenStandard: "SPL",
    nftStandard: { SPL: "SPL" },
  },
};
