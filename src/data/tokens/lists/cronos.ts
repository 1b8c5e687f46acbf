/*
 * Supplies the token rows of chain 25 as one constant that other code reads as data. Amounts on
 * chain are whole numbers of base units, and a row's decimals say how to turn them into the figure
 * a person reads. The contract address tells tokens apart, while symbol, name and logo serve for
 * display.
 */
import type { TokenList } from "../tokenList";

/**
 * Three scales occur here: USDC, USDT and ATOM use 6 decimals, WBTC uses 8 and the others 18. Thus
 * 250000000 base units are 2.5 WBTC but 250 USDC, and a wrong count shifts each amount by powers
 * of ten. VVS and ATOM have no logoURI. The WCRO address is also the one in the logo path that
 * logoAddresses.test.ts expects for the zero address on chain 25, so the coin and its wrapped
 * token share that picture.
 */
export const CRONOS_TOKEN_LIST: TokenList = {
  name: "DmmExchange Token List",
  keywords: ["dmmexchange"],
  timestamp: "2020-12-12T00:00:00+00:00",
  version: { major: 0, minor: 0, patch: 0 },
  // biome-ignore format: one token a line
  tokens: [
    { chainId: 25, symbol: "USDC", name: "USDC", address: "0xc21223249CA28397B4B6541dfFaEcC539BfF0c59", decimals: 6, logoURI: "https://assets.coingecko.com/coins/images/6319/thumb/USD_Coin_icon.png?1547042389" },
    { chainId: 25, symbol: "USDT", name: "USDT", address: "0x66e428c3f67a68878562e79A0234c1F83c208770", decimals: 6, logoURI: "https://assets.coingecko.com/coins/images/325/thumb/Tether-logo.png?1598003707" },
    { chainId: 25, symbol: "DAI", name: "DAI", address: "0xF2001B145b43032AAF5Ee2884e456CCd805F677D", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/9956/thumb/4943.png?1636636734" },
    { chainId: 25, symbol: "WCRO", name: "Wrapped CRO", address: "0x5C7F8A570d578ED84E63fdFA7b1eE72dEae1AE23", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/20401/thumb/cro.jpg?1636970445" },
    { chainId: 25, symbol: "BIFI", name: "Beefy Finance", address: "0xe6801928061CDbE32AC5AD0634427E140EFd05F9", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/12704/thumb/token.png?1601876182" },
    { chainId: 25, symbol: "WETH", name: "Wrapped Ether", address: "0xe44Fd7fCb2b1581822D0c862B68222998a0c299a", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/2518/thumb/weth.png?1628852295" },
    { chainId: 25, symbol: "SHIB", name: "SHIB", address: "0xbED48612BC69fA1CaB67052b42a95FB30C1bcFee", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/11939/thumb/shiba.png?1622619446" },
    { chainId: 25, symbol: "VVS", name: "VVS Token", address: "0x2D03bECE6747ADC00E1a131BBA1469C15fD11e03", decimals: 18 },
    { chainId: 25, symbol: "WBTC", name: "Wrapped BTC", address: "0x062E66477Faf219F25D27dCED647BF57C3107d52", decimals: 8, logoURI: "https://assets.coingecko.com/coins/images/7598/thumb/wrapped_bitcoin_wbtc.png?1548822744" },
    { chainId: 25, symbol: "CRONA", name: "CronaSwap Token", address: "0xadbd1231fb360047525BEdF962581F3eee7b49fe", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/21098/thumb/logox200.png?1638324977" },
    { chainId: 25, symbol: "MMF", name: "Mad Meerkat Finance", address: "0x97749c9B61F878a880DfE312d2594AE07AEd7656", decimals: 18, logoURI: "https://assets.coingecko.com/coins/images/22273/thumb/g7GDg3bv_400x400.jpg?1641344286" },
    { chainId: 25, symbol: "ATOM", name: "ATOM", address: "0xB888d8Dd1733d72681b30c00ee76BDE93ae7aa93", decimals: 6 },
  ],
};
