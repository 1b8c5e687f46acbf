/*
 * Describes Polkadot for both networks of the app, each with a node of its own.
 */
import { NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * Both records get the same `chainId`, so the network has to tell them apart. Ten decimals make 1
 * DOT 10,000,000,000 units. History needs a key setting; no `balanceKey` ties balances to one.
 */
export const polkadot: Chain = {
  id: NonEVMChainId.DOT,
  type: "polkadot",
  mainet: {
    name: "Polkadot Main Network",
    rpcUrl: buildConfig.POLKADOT_CHAIN,
    symbol: "DOT",
    coin_type: "354",
    token_type: "354",
    explorerUrl: "https://assethub-polkadot.subscan.io/",
    protocol: "DOT",
  },
  testnet: {
    name: "Rococo",
    rpcUrl: buildConfig.ROCOCO_CHAIN,
    symbol: "ROC",
    coin_type: "354",
    token_type: "354",
    explorerUrl: "https://rococo.subscan.io/",
    protocol: "DOT",
  },
  coin: { name: "Polkadot", symbol: "DOT", address: "dot", decimals: 10, logoURI: "crypto/dot.png" },
  color: "#E6007A",
  reportName: "POLKADOT",
  memoId: 65003,
  transactionPath: "extrinsic/",
  historyKey: "SUBSCAN_API_KEY",
};
