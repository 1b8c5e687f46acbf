/*
 * Describes the zkSync Era main network as plain data, with one token and a multicall contract.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { coinLogo } from "../pictures";

/**
 * The id of USDC holds the contract in mixed case, while address has it in lower case, so a
 * comparison between them must ignore case. With 6 decimals, 1 USDC is 1,000,000 base units.
 */
export const zkSync: Chain = {
  id: ChainId.ZKSYNC,
  mainet: {
    name: "zkSync Era Mainnet",
    rpcUrl: buildConfig.ZKSYNC_CHAIN,
    symbol: "ETH",
    coin_type: "804",
    token_type: "804",
    explorerUrl: "https://explorer.zksync.io/",
    protocol: "ERC20",
  },
  coin: { name: "zkSync", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  color: "#2c3e50",
  swapName: "zksync",
  tokens: [
    {
      symbol: "USDC",
      name: "USDC",
      decimal: 6,
      id: `${ChainId.ZKSYNC}_0x3355df6D4c9C3035724Fd0e3914dE96A5a83aaf4`,
      address: "0x3355df6d4c9c3035724fd0e3914de96a5a83aaf4",
      url: "https://www.circle.com/usdc",
      logo: coinLogo(3408),
    },
  ],
  multicall: "0xF9cda624FBC7e059355ce98a31693d299FACd963",
  explorerApi: { url: buildConfig.ZKSYNC_EXPLORER_API, keys: [""] },
};
