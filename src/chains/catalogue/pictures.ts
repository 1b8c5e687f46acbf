// Public pictures of coins and tokens.

export const coinLogo = (listing: number) => `https://s2.coinmarketcap.com/static/img/coins/64x64/${listing}.png`;
export const assetLogo = (path: string) =>
  `https://raw.githubusercontent.com/trustwallet/assets/master/blockchains/${path}/logo.png`;
export const TETHER = coinLogo(825);
