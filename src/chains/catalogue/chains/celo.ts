/*
 * Gives the coin of Celo, which has no node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const celo: Chain = {
  id: ChainId.CELO,
  coin: { name: "Celo", symbol: "CELO", address: "celo", decimals: 18, logoURI: "crypto/eth.png" },
};
