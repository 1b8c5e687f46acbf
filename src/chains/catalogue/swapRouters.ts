/** Where the markets of the swap screen take the tokens. */
export const SPENDERS = {
  zeroX: "0xdef1c0ded9bec7f1a1670819833240f027b25eff",
  zeroXOptimism: "0xdef1abe32c034e558cdd535791643c58a13acc10",
  zeroXFantom: "0xdef189deaef76e379df891899eb5a00a94cbc250",
  oneInch: "0x1111111254eeb25477b68fb85ed929f73a960582",
  oneInchZkSync: "0x6e2b76966cbd9cf4cc2fa0d76d24d5241e0abc2f",
  paraSwap: "0x216b4b4ba9f3e719726886d34a177484278bfcae",
} as const;

/** Contracts that exchange tokens. A transfer to one of them is a swap. */
const SWAP_ROUTERS = new Set<string>([
  ...Object.values(SPENDERS),
  // ParaSwap's contract, which draws the tokens through the one above.
  "0xdef171fe48cf0115b1d80b88dc8eab59176fee57",
  // 1inch's present one.
  "0x111111125421ca6dc452d289314280a0f8842a65",
  "0xdf1a1b60f2d438842916c0adc43748768353ec25",
  "0xd12bcdfb9a39be79da3bdf02557efdcd5ca59e77",
  "0xcdbcc1ac4d4e18fb1f2f2d604144fd33e77cda52",
  "0x3ac31829bdf44f899fd564859465fb7e60d0f51f",
  "0xba12222222228d8ba445958a75a0704d566bf2c8",
  "0xc1e49d1afacc0da4ff74a9a1ea7b2469dffc5659",
  "0x00555513acf282b42882420e5e5ba87b44d8fa6e",
  "0x6e7c0bb4cea846cfd9205edb50487ac12585bea2",
  "0x617dee16b86534a5d792a4d7a62fb491b544111e",
  "0x6131b5fae19ea4f9d964eac0408e4408b66337b5",
]);

export const isSwapRouter = (address: string) => SWAP_ROUTERS.has(address.toLowerCase());
