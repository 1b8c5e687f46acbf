/** Contracts that exchange tokens. A transfer to one of them is a swap. */
const SWAP_ROUTERS = new Set([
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
