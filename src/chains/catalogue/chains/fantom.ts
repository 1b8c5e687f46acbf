/*
 * Describes Fantom as a main EVM chain: listed, and used for swaps, NFTs, allowances and pages,
 * when the build sets its node.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * The own further node repeats `rpcUrl`, so help after a failure comes from the public nodes. It
 * has an `nftName`, yet `NFT_CHAIN_IDS` names it under `imported` and not `found`: its NFTs are
 * added by hand.
 */
export const fantom: MainEvmChain = {
  id: ChainId.FANTOM,
  mainet: {
    name: "Fantom Main Network",
    rpcUrl: buildConfig.FANTOM_CHAIN_QUICKNODE,
    symbol: "FTM",
    coin_type: "1007",
    token_type: "1007",
    explorerUrl: "https://ftmscan.com/",
    protocol: "ERC20",
  },
  coin: { name: "Fantom", symbol: "FTM", address: "ftm", decimals: 18, logoURI: "crypto/ftm.png" },
  wrappedCoin: {
    symbol: "WFTM",
    name: "Wrapped Fantom",
    address: "0x21be370D5312f44cB42ce377BC9b8a0cEF1A4C83",
    decimals: 18,
  },
  color: "#14B6EC",
  indexerName: "fantom",
  reportName: "FANTOM",
  swapName: "fantom",
  memoId: 250,
  nftName: "fantom",
  furtherNodes: { own: [buildConfig.FANTOM_CHAIN_QUICKNODE], public: buildConfig.FANTOM_PUBLIC_RPC },
  labels: {
    title: "Fantom Main Network",
    shortName: "FTM",
    chainName: "Fantom Opera",
  },
  tokens: [
    {
      symbol: "fusdt",
      name: "Tether USD",
      decimal: 6,
      address: "0x049d68029688eAbF473097a2fC38ef61633A3C7A",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.FTMSCAN_API, account: "FTMSCAN" },
};
