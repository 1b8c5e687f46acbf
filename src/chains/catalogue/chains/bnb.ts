/*
 * Describes BNB Chain as a main EVM chain that a new wallet shows at once, with a private node for
 * transactions and the maker's token among its defaults.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { VYN_TOKEN } from "../makersTokens";
import { coinLogo, TETHER } from "../pictures";

/**
 * Its USDT has 18 decimals where Ethereum's has 6: 1 USDT is 10^18 units here and 10^6 there, so
 * never carry `decimal` over between chains. `standard` turns the labels into "BEP20" and
 * "BEP721". `VYN_TOKEN` fills both the token list and `makersToken`, which keeps the two at one
 * address. The first own node repeats `rpcUrl`; the second is the real alternative.
 */
export const bnb: MainEvmChain = {
  id: ChainId.BSCMAINNET,
  mainet: {
    name: "BNB Main Network",
    rpcUrl: buildConfig.BSC_CHAIN,
    symbol: "BNB",
    coin_type: "9006",
    token_type: "9006",
    explorerUrl: "https://bscscan.com/",
    protocol: "BEP20",
  },
  isOnAtFirst: true,
  coin: { name: "BNB", symbol: "BNB", address: "bnb", decimals: 18, logoURI: "crypto/bnb.png" },
  wrappedCoin: {
    symbol: "WBNB",
    name: "Wrapped BNB",
    address: "0xbb4CdB9CBd36B01bD1cBaEBF2De08d9173bc095c",
    decimals: 18,
  },
  color: "#F3BA2F",
  indexerName: "bsc",
  reportName: "BSC",
  swapName: "bsc",
  privateNode: buildConfig.MEV_BSC_CHAIN,
  memoId: 56,
  nftName: "bsc",
  furtherNodes: { own: [buildConfig.BSC_CHAIN, buildConfig.BSC_CHAIN_QUICKNODE], public: buildConfig.BSC_PUBLIC_RPC },
  labels: {
    title: "BNB Main Network",
    shortName: "BNB",
    chainName: "BNB Main Network",
    standard: "BEP",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Binance-Peg BSC-USD",
      decimal: 18,
      address: "0x55d398326f99059fF775485246999027B3197955",
      url: "https://tether.to",
      logo: TETHER,
    },
    {
      symbol: "busd",
      name: "Binance-Peg BUSD",
      decimal: 18,
      address: "0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56",
      url: "https://www.paxos.com/busd",
      logo: coinLogo(4687),
    },
    {
      symbol: "vyn",
      name: "VYN Network",
      decimal: 18,
      address: VYN_TOKEN,
      url: buildConfig.WEBSITE_URL,
      logo: buildConfig.VYN_TOKEN_LOGO_URL,
    },
  ],
  makersToken: VYN_TOKEN,
  explorerApi: { url: buildConfig.BSCSCAN_API, account: "BSCSCAN" },
};
