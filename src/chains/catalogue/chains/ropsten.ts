/*
 * Describes the Ropsten test network as plain data, with a testnet entry alone and no token list.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * The coin's address, "eth-ropsten", tells it apart from Rinkeby's Ether, which has the same
 * symbol. The wrapped coin's contract is the same on both networks, so it identifies a token only
 * together with the chain id.
 */
export const ropsten: Chain = {
  id: ChainId.ROPSTEN,
  testnet: {
    name: "Rospen Test Network",
    rpcUrl: buildConfig.ROPSTEN_CHAIN,
    symbol: "ETH",
    coin_type: "60",
    token_type: "60",
    explorerUrl: "https://ropsten.etherscan.io/",
    protocol: "ERC20",
  },
  isOnAtFirst: true,
  coin: { name: "Ether", symbol: "ETH", address: "eth-ropsten", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xc778417E063141139Fce010982780140Aa0cD5Ab",
    decimals: 18,
  },
  labels: {
    title: "Ethereum Ropsten",
    shortName: "ROP",
    chainName: "Ethereum Testnet Ropsten",
  },
  explorerApi: { url: buildConfig.ROPSTEN_ETHERSCAN_API, account: "ETHERSCAN" },
};
