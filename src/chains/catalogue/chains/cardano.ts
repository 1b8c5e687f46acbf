/*
 * Describes Cardano, listed on the main network under a family of its own instead of "evm".
 */
import { NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * Six decimals make 1 ADA 1,000,000 units. One setting serves balances and history, so a build
 * without it loses both.
 */
export const cardano: Chain = {
  id: NonEVMChainId.ADA,
  type: "cardano",
  mainet: {
    name: "Cardano Main Network",
    rpcUrl: buildConfig.CARDANO_CHAIN,
    symbol: "ADA",
    coin_type: "1815",
    token_type: "1815",
    explorerUrl: "https://cardanoscan.io/",
    protocol: "ADA",
  },
  coin: { name: "Cardano Shelly Mainnet", symbol: "ADA", address: "ada", decimals: 6, logoURI: "crypto/ada.png" },
  color: "#011D9C",
  reportName: "CARDANO",
  memoId: 65002,
  transactionPath: "transaction/",
  balanceKey: "BLOCKFROST_API_KEY",
  historyKey: "BLOCKFROST_API_KEY",
};
