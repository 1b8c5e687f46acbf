/*
 * Describes Tron's main network and its Shasta test network as plain data, with one coin and one
 * token list for the record.
 */
import { NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { assetLogo } from "../pictures";

/**
 * Decimals differ between the tokens: 1 USDT is 1,000,000 base units, 1 USDD is 10^18. Each logo
 * path repeats the token's contract, so both must change together, with their case kept, since
 * base58 is case-sensitive. The explorer addresses and transactionPath end in a slash, so parts
 * can be joined directly.
 */
export const tron: Chain = {
  id: NonEVMChainId.TRON,
  type: "tron",
  mainet: {
    name: "Tron Main Network",
    rpcUrl: buildConfig.TRON_CHAIN,
    symbol: "TRX",
    coin_type: "195",
    token_type: "195",
    explorerUrl: "https://tronscan.org/#/",
    protocol: "TRC20",
  },
  testnet: {
    name: "Tron Shasta Testnet",
    rpcUrl: buildConfig.TRON_CHAIN_TESTNET,
    symbol: "TRX",
    coin_type: "195",
    token_type: "195",
    explorerUrl: "https://shasta.tronscan.org/#/",
    protocol: "TRC20",
  },
  coin: { name: "Tron", symbol: "TRX", address: "trx", decimals: 6, logoURI: "crypto/trx.png" },
  color: "#DC062B",
  reportName: "TRON",
  memoId: 65000,
  transactionPath: "transaction/",
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t",
      url: "https://tether.to",
      logo: assetLogo("tron/assets/TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t"),
    },
    {
      symbol: "usdd",
      name: "Decentralized USD",
      decimal: 18,
      address: "TPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn",
      url: "https://usdd.io",
      logo: assetLogo("tron/assets/TPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn"),
    },
  ],
};
