/*
 * Gives the coin, wrapped coin and labels of Ethereum's Kovan test network.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

/**
 * The coin's `address` is a plain word, not a contract.
 */
export const kovan: Chain = {
  id: ChainId.KOVAN,
  coin: { name: "Ether", symbol: "ETH", address: "eth-kovan", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xd0A1E359811322d97991E03f863a0C30C2cF029C",
    decimals: 18,
  },
  labels: {
    title: "Ethereum Kovan",
    shortName: "KOV",
    chainName: "Ethereum Testnet Kovan",
  },
};
