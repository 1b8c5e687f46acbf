import { NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { VYN_TOKEN } from "../makersTokens";

export const vyn: Chain = {
  id: NonEVMChainId.VYC,
  type: "vyn-chain",
  testnet: {
    name: "VYN Chain",
    rpcUrl: buildConfig.VYN_CHAIN_TESTNET,
    symbol: "VL0",
    // The coin is priced and pictured as the maker's token on BNB Smart Chain.
    coin_type: `c9006_t${VYN_TOKEN}`,
    token_type: "9006",
    explorerUrl: "",
    protocol: "VYC20",
  },
  isOnAtFirst: false,
  coin: { name: "VYN Network", symbol: "VYN", address: "vyn", decimals: 18, logoURI: buildConfig.VYN_TOKEN_LOGO_URL },
  color: "#D10C78",
  reportName: "VYC",
  memoId: 0,
};
