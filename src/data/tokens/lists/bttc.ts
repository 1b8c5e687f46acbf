/*
 * Supplies the token rows of chain 199 as one constant; nothing here runs beyond building it. A
 * row ties a contract address to the symbol, name and decimals shown for it, and in most cases to
 * a logo image. Several rows share an image, so a token's identity rests on chainId and address,
 * the pair from which keyOf in load.ts builds its key.
 */
import type { TokenList } from "../tokenList";

/**
 * Decimals must be read from the row and not guessed from the coin: USDT_b has 18 and USDT_t has
 * 6, so 1000000 base units are one whole USDT_t but only 0.000000000001 USDT_b. XMN stands apart
 * with 9. XMN and TET leave logoURI out, so a reader has to cope with undefined. An address inside
 * a logo path names the folder of the image and differs from the row's own address. TRX is written
 * in lower case while the other rows mix cases, so addresses have to be compared without regard to
 * case.
 */
export const BTTC_TOKEN_LIST: TokenList = {
  name: "KyberSwap Token List",
  keywords: ["dmmexchange", "kyberswap"],
  timestamp: "2020-02-08T00:00:00+00:00",
  version: { major: 0, minor: 0, patch: 0 },
  // biome-ignore format: one token a line
  tokens: [
    { chainId: 199, symbol: "USDC_b", name: "USD Coin_BSC", address: "0xCa424b845497f7204D9301bd13Ff87C0E2e86FCF", decimals: 18, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/ethereum/assets/0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48/logo.png" },
    { chainId: 199, symbol: "USDT_b", name: "Tether USD_BSC", address: "0x9B5F27f6ea9bBD753ce3793a07CbA3C74644330d", decimals: 18, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/ethereum/assets/0xdAC17F958D2ee523a2206206994597C13D831ec7/logo.png" },
    { chainId: 199, symbol: "DAI_e", name: "Dai Stablecoin_Ethereum", address: "0xe7dC549AE8DB61BDE71F22097BEcc8dB542cA100", decimals: 18, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/smartchain/assets/0x1AF3F329e8BE154074D8769D1FFa4eE058B1DBc3/logo.png" },
    { chainId: 199, symbol: "WBTT", name: "Wrapped BTT", address: "0x8D193c6efa90BCFf940A98785d1Ce9D093d3DC8A", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/24933/standard/TKfjV9RNKJJCqPvBtK8L7Knykh7DNWvnYt.png?1696524089" },
    { chainId: 199, symbol: "ETH_b", name: "Ethereum Token_BSC", address: "0xA20dfb01DCa223c0E52B0D4991D4aFA7E08e3a50", decimals: 18, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/smartchain/assets/0x2170Ed0880ac9A755fd29B2688956BD959F933F8/logo.png" },
    { chainId: 199, symbol: "BNB", name: "BNB", address: "0x185a4091027E2dB459a2433F85f894dC3013aeB5", decimals: 18, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/smartchain/assets/0xbb4CdB9CBd36B01bD1cBaEBF2De08d9173bc095c/logo.png" },
    { chainId: 199, symbol: "TRX", name: "TRON", address: "0xedf53026aea60f8f75fca25f8830b7e2d6200662", decimals: 6, logoURI: "https://bttcscan.com/token/images/tronnetwork_32.png" },
    { chainId: 199, symbol: "XMN", name: "Metronotes", address: "0x5d9a3948a688aa40b5F2e1Ab58B80872FfF038A7", decimals: 9 },
    { chainId: 199, symbol: "TET", name: "Tetcoin", address: "0xA66Bb5755391C0202353dC1b708d13A97444e5B8", decimals: 18 },
    { chainId: 199, symbol: "USDT_t", name: "Tether USD_TRON", address: "0xdB28719F7f938507dBfe4f0eAe55668903D34a15", decimals: 6, logoURI: "https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/ethereum/assets/0xdAC17F958D2ee523a2206206994597C13D831ec7/logo.png" },
    { chainId: 199, symbol: "BTT_b", name: "BitTorrent_BSC", address: "0xcBb9EDF6775e39748Ea6483A7fa6a385Cd7E9a4E", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/24933/standard/TKfjV9RNKJJCqPvBtK8L7Knykh7DNWvnYt.png?1696524089" },
    { chainId: 199, symbol: "BTT_e", name: "BitTorrent_Ethereum", address: "0x65676055E58b02E61272Cedec6E5C6D56BADfb86", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/24933/standard/TKfjV9RNKJJCqPvBtK8L7Knykh7DNWvnYt.png?1696524089" },
    { chainId: 199, symbol: "HYBERBTT", name: "HYBERBTT", address: "0xb09349DDd39454d539EDC17Fc68eCC50E8e13377", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/24933/standard/TKfjV9RNKJJCqPvBtK8L7Knykh7DNWvnYt.png?1696524089" },
  ],
};
