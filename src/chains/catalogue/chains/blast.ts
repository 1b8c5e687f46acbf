/*
 * Describes Blast, a rollup that the main network lists when its node is set.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { assetLogo } from "../pictures";

/**
 * `listed` copies `id` into `chainId`, so the listed record carries 238 and not 81457: take
 * `networkId` for whatever goes to a node or page. USDB counts 18 decimals, so 1 USDB is 10^18
 * units, not 10^6 as with six-decimal dollar tokens.
 */
export const blast: Chain = {
  id: ChainId.BLAST,
  // Filed under 238 before its network was known. Stored keys keep that number; nodes and pages use the real one.
  networkId: 81457,
  mainet: {
    name: "Blast Main Network",
    rpcUrl: buildConfig.BLAST_CHAIN,
    symbol: "ETH",
    coin_type: "342",
    token_type: "342",
    explorerUrl: "https://blastscan.io/",
    protocol: "ERC20",
  },
  coin: { name: "BLAST", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  color: "rgb(238, 7, 7)",
  dataFeeContract: "0x420000000000000000000000000000000000000F",
  tokens: [
    {
      symbol: "USDB",
      name: "USDB",
      decimal: 18,
      address: "0x4300000000000000000000000000000000000003",
      url: "https://blast.io",
      logo: assetLogo("blast/assets/0x4300000000000000000000000000000000000003"),
    },
  ],
  explorerApi: { url: buildConfig.BLASTSCAN_API, keys: buildConfig.BLASTSCAN_KEYS },
};
