/*
 * Describes Optimism as a main EVM chain and a rollup: listed, and used for swaps, NFTs,
 * allowances and pages, when the build sets its node.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { assetLogo, TETHER } from "../pictures";

/**
 * Its wrapped coin and `dataFeeContract` have the same addresses as on Base, so an address names a
 * contract only together with the chain id. A fee is the gas plus the price of the data. The two
 * default tokens differ in scale: 1 OP is 10^18 units, 1 USDT is 10^6.
 */
export const optimism: MainEvmChain = {
  id: ChainId.OPTIMISM,
  mainet: {
    name: "Optimistic Main Network",
    rpcUrl: buildConfig.OPTIMISM_CHAIN_QUICK_NODE,
    symbol: "ETH",
    coin_type: "614",
    token_type: "614",
    explorerUrl: "https://optimistic.etherscan.io/",
    protocol: "ERC20",
  },
  coin: { name: "Ether", symbol: "ETH", address: "eth-optimism", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0x4200000000000000000000000000000000000006",
    decimals: 18,
  },
  color: "#FF0421",
  indexerName: "optimism",
  reportName: "OPTIMISM",
  swapName: "optimism",
  dataFeeContract: "0x420000000000000000000000000000000000000F",
  memoId: 10,
  furtherNodes: { own: [buildConfig.OPTIMISM_CHAIN_QUICK_NODE], public: buildConfig.OPTIMISM_PUBLIC_RPC },
  labels: {
    title: "Optimism Main Network",
    shortName: "OP",
    chainName: "Optimism Mainnet",
  },
  tokens: [
    {
      symbol: "op",
      name: "Optimism",
      decimal: 18,
      address: "0x4200000000000000000000000000000000000042",
      url: "https://www.optimism.io",
      logo: assetLogo("optimism/info"),
    },
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0x94b008aA00579c1307B0EF2c499aD98a8ce58e58",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.OPETHERSCAN_API, account: "OPETHERSCAN" },
};
