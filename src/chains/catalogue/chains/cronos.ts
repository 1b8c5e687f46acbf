/*
 * Describes Cronos as a main EVM chain: listed, and used for swaps, NFTs, allowances and pages,
 * when the build sets its node.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * The `own` list is empty, so a failure of `rpcUrl` leads straight to the public nodes. `standard`
 * makes the labels "CRC20" and "CRC721". The coin has 18 decimals and USDT 6: one whole unit is
 * 10^18 and 10^6.
 */
export const cronos: MainEvmChain = {
  id: ChainId.CRONOS,
  mainet: {
    name: "Cronos Main Network",
    rpcUrl: buildConfig.CRONOS_CHAIN,
    symbol: "CRO",
    coin_type: "394",
    token_type: "394",
    explorerUrl: "https://cronoscan.com/",
    protocol: "CRC20",
  },
  coin: { name: "Cronos", symbol: "CRO", address: "cro", decimals: 18, logoURI: "crypto/cro.png" },
  wrappedCoin: {
    symbol: "WCRO",
    name: "Wrapped CRO",
    address: "0x5C7F8A570d578ED84E63fdFA7b1eE72dEae1AE23",
    decimals: 18,
  },
  color: "#042B5F",
  indexerName: "cronos",
  reportName: "CRONOS",
  swapName: "cronos",
  memoId: 25,
  furtherNodes: { own: [], public: buildConfig.CRONOS_PUBLIC_RPC },
  labels: {
    title: "Cronos Main Network",
    shortName: "CRO",
    chainName: "Cronos",
    standard: "CRC",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0x66e428c3f67a68878562e79A0234c1F83c208770",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.CRONOSCAN_API, account: "CRONOSCAN" },
};
