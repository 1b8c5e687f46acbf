/*
 * Describes a test network that the app lists on its main network, because its node stands under
 * `mainet`.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * It names its own `multicall`, for calls bundled at the usual address would miss the contract.
 */
export const atletaTestnet: Chain = {
  id: ChainId.ATLETA_TESTNET,
  mainet: {
    name: "Atleta Chain Testnet",
    rpcUrl: buildConfig.ATLETA_CHAIN_TESTNET,
    symbol: "ETH",
    coin_type: "2340",
    token_type: "59144",
    explorerUrl: "",
    protocol: "ERC20",
  },
  coin: { name: "ATLETA", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  color: "rgb(190, 190,238)",
  multicall: "0x1472ec6392180fb84F345d2455bCC75B26577115",
};
