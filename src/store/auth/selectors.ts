import type { RootState } from "../types";

/** A wallet's login at the maker's gateway, by its EVM address; "" when it has none. */
export const tokenVYNByAddressSelector =
  (address: string) =>
  ({ auth }: RootState): string =>
    auth.tokenVYNScan[address] ?? "";

/** The backend's second token of a wallet; "" when it has none. */
export const tokenR7QByAddressSelector =
  (address: string) =>
  ({ auth }: RootState): string =>
    auth.r7qToken?.[address] ?? "";
