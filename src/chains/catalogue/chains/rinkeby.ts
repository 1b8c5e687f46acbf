/*
 * Describes the Rinkeby test network as plain data: its node, coin, wrapped coin, labels and three
 * test tokens. It fills in testnet and leaves mainet out, so code that reads mainet must cope with
 * its absence.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * Tether has 18 decimals here but 6 in the Polygon record, so amounts need this entry's own value.
 * Where addressGetPrice is given, it is a different contract from address, and the two must not be
 * swapped. The id of TEST joins the chain id and the contract in mixed case, while its address is
 * lower case.
 */
export const rinkeby: Chain = {
  id: ChainId.RINKEBY,
  testnet: {
    name: "Rinkeby Test Network",
    rpcUrl: buildConfig.RINKEBY_CHAIN,
    symbol: "ETH",
    coin_type: "60",
    token_type: "60",
    explorerUrl: "https://rinkeby.etherscan.io/",
    protocol: "ERC20",
  },
  isOnAtFirst: true,
  coin: { name: "Ether", symbol: "ETH", address: "eth-rinkeby", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xc778417E063141139Fce010982780140Aa0cD5Ab",
    decimals: 18,
  },
  labels: {
    title: "Ethereum Rinkeby",
    shortName: "RIN",
    chainName: "Ethereum Testnet Rinkeby",
  },
  tokens: [
    {
      symbol: "USDT",
      name: "Tether",
      decimal: 18,
      address: "0x06FEF9d36B87A815b44AAb9AebF92e671F61E7B5",
      addressGetPrice: "0xdac17f958d2ee523a2206206994597c13d831ec7",
      description: "Tether token",
      url: "https://tether.to",
    },
    {
      symbol: "TEST",
      name: "Test",
      decimal: 18,
      id: `${ChainId.RINKEBY}_0x9aC2c46d7AcC21c881154D57c0Dc1c55a3139198`,
      address: "0x9ac2c46d7acc21c881154d57c0dc1c55a3139198",
      description: "Test Crosschain",
      url: "",
    },
    {
      symbol: "CAKE",
      name: "Pancake Swap",
      decimal: 18,
      address: "0xADE16A7a6D0520bFD44fB895E13651283e827C29",
      addressGetPrice: "0x7c8161545717a334f3196e765d9713f8042EF338",
      description: "The moon is made of pancakes.",
      url: "https://pancakeswap.finance",
    },
  ],
  explorerApi: { url: buildConfig.RINKEBY_ETHERSCAN_API, account: "ETHERSCAN" },
};
