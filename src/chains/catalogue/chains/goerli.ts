/*
 * Describes Ethereum's Goerli test network, which stands in the test list alone.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * Without its node it leaves that list, but `NFT_CHAIN_IDS` still names it, since the test entries
 * there do not pass through `inThisBuild`.
 */
export const goerli: Chain = {
  id: ChainId.GORLI,
  testnet: {
    name: "Goerli Testnet",
    rpcUrl: buildConfig.GOERLI_CHAIN,
    symbol: "ETH",
    coin_type: "60",
    token_type: "60",
    explorerUrl: "https://goerli.etherscan.io/",
    protocol: "ERC20",
  },
  coin: { name: "Ether", symbol: "ETH", address: "eth-gorli", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xB4FBF271143F4FBf7B91A5ded31805e42b2208d6",
    decimals: 18,
  },
  labels: {
    title: "Ethereum Görli",
    shortName: "GOR",
    chainName: "Ethereum Testnet Görli",
  },
};
