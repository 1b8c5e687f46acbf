/*
 * Describes the Scroll main network as plain data, including the contract for its data fee and one
 * token.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { TETHER } from "../pictures";

/**
 * The coin is named "Scroll", but its symbol is ETH. Its address "ETH" is also used by the zkSync
 * records, so a lookup needs the chain id too.
 */
export const scroll: Chain = {
  id: ChainId.SCROLL,
  mainet: {
    name: "Scroll Mainnet",
    rpcUrl: buildConfig.SCROLL_CHAIN,
    symbol: "ETH",
    coin_type: "534352",
    token_type: "534352",
    explorerUrl: "https://scrollscan.com/",
    protocol: "ERC20",
  },
  coin: { name: "Scroll", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  color: "#eb7106",
  dataFeeContract: "0x5300000000000000000000000000000000000002",
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0xf55BEC9cafDbE8730f096Aa55dad6D22d44099Df",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.SCROLLSCAN_API, keys: buildConfig.SCROLLSCAN_KEYS },
};
