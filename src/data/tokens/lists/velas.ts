/*
 * Supplies the token rows of chain 106 as one constant, built once when the module loads. The type
 * checks the shape of a row but not its facts: address takes any string, as partnerToken in
 * tazmiBsc.ts shows, so a mistyped digit still compiles and points to another contract. Names are
 * no key either, since SCAR is called Velhalla and VHT is called Velhalla Token, at two different
 * addresses. A new row needs an address that still differs from the others once lowercased,
 * because keyOf in load.ts would otherwise give both rows the same key.
 */
import type { TokenList } from "../tokenList";

/**
 * Dollar tokens do not share a scale here: USDT and USDC have 6 decimals, BUSD and USDV have 18.
 * So 5000000 base units are 5 USDT, but 0.000000000005 BUSD. ADA also has 6, VSH has 9, and the
 * remaining rows have 18. WVLX, VDGT and USDV leave logoURI out altogether, so it can be
 * undefined. Where an image is given, its path holds a number and not the token's address, so it
 * cannot be worked out from the row. USDV's address is all lower case, unlike its neighbours. The
 * VSH address also serves logoAddresses.test.ts as its example for chain 106.
 */
export const VELAS_TOKEN_LIST: TokenList = {
  name: "KyberSwap Token List",
  keywords: ["dmmexchange", "kyberswap"],
  timestamp: "2020-02-08T00:00:00+00:00",
  version: { major: 0, minor: 0, patch: 0 },
  // biome-ignore format: one token a line
  tokens: [
    { chainId: 106, symbol: "WVLX", name: "Wrapped VLX", address: "0xc579D1f3CF86749E05CD06f7ADe17856c2CE3126", decimals: 18 },
    { chainId: 106, symbol: "BUSD", name: "Multichain BUSD", address: "0xc111c29A988AE0C0087D97b33C6E6766808A3BD3", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/4687.png" },
    { chainId: 106, symbol: "WAG", name: "Wagyu", address: "0xaBf26902Fd7B624e0db40D31171eA9ddDf078351", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/11354.png" },
    { chainId: 106, symbol: "USDT", name: "Multichain USDT", address: "0x01445C31581c354b7338AC35693AB2001B50b9aE", decimals: 6, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/825.png" },
    { chainId: 106, symbol: "SCAR", name: "Velhalla", address: "0x8d9fB713587174Ee97e91866050c383b5cEE6209", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/13250.png" },
    { chainId: 106, symbol: "ASTRO", name: "AstroSwap", address: "0x72eB7CA07399Ec402c5b7aa6A65752B6A1Dc0C27", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/12120.png" },
    { chainId: 106, symbol: "ADA", name: "Ada Asset", address: "0x3611Fbfb06ffBcEf9Afb210f6Ace86742e6c14a4", decimals: 6, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/2010.png" },
    { chainId: 106, symbol: "PLSPAD", name: "PulsePad", address: "0x8a74BC8c372bC7f0E9cA3f6Ac0df51BE15aEC47A", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/12416.png" },
    { chainId: 106, symbol: "VSH", name: "VELASSHIBA", address: "0x6EF5D1aB0642ceF5227465e209f92675008558cA", decimals: 9, logoURI: "" },
    { chainId: 106, symbol: "VLXPAD", name: "Velas Pad", address: "0xa065e0858417Dfc7abC6f2BD4D0185332475C180", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/11654.png" },
    { chainId: 106, symbol: "MNFT", name: "MarvelousNFT", address: "0x4cBA3447E51239065310E24c02C190945ad761d9", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/16218.png" },
    { chainId: 106, symbol: "METAV", name: "MetaVPad", address: "0x62858686119135cc00C4A3102b436a0eB314D402", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/13978.png" },
    { chainId: 106, symbol: "VDGT", name: "VeleroDAO", address: "0xd12f7A98C0d740E7Ec82E8caF94EB79C56D1B623", decimals: 18 },
    { chainId: 106, symbol: "BITORB", name: "Bitorbit", address: "0x09bcE7716D46459DF7473982Fd27A96EabD6eE4d", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/12255.png" },
    { chainId: 106, symbol: "WWY", name: "WeWay Token", address: "0x9Ab70e92319f0b9127df78868Fd3655fB9f1E322", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/17047.png" },
    { chainId: 106, symbol: "VHT", name: "Velhalla Token", address: "0xF800F6977a7F98eAca9163e549be17bbdA84394a", decimals: 18, logoURI: "" },
    { chainId: 106, symbol: "VERVE", name: "Verve", address: "0x32561fA6D2D3E2191bF50f813DF2C34fb3C89B62", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/16902.png" },
    { chainId: 106, symbol: "QMALL", name: "Qmall Token", address: "0x2217e5921B7edfB4BB193a6228459974010D2198", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/18059.png" },
    { chainId: 106, symbol: "SWAPZ", name: "Swapz", address: "0x9b6fbF0ea23faF0d77B94d5699B44062e5E747Ac", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/10557.png" },
    { chainId: 106, symbol: "VPUNKS", name: "VelasPunks", address: "0x948E8c6E0c9035f7372a10e10f9f71cC81341053", decimals: 18, logoURI: "" },
    { chainId: 106, symbol: "USDC", name: "Multichain USDC", address: "0xe2C120f188eBd5389F71Cf4d9C16d05b62A58993", decimals: 6, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/3408.png" },
    { chainId: 106, symbol: "ETH", name: "Multichain ETH", address: "0x85219708c49aa701871Ad330A94EA0f41dFf24Ca", decimals: 18, logoURI: "https://s2.coinmarketcap.com/static/img/coins/64x64/1027.png" },
    { chainId: 106, symbol: "USDV", name: "USD Velero Stablecoin", address: "0xcd7509b76281223f5b7d3ad5d47f8d7aa5c2b9bf", decimals: 18 },
  ],
};
