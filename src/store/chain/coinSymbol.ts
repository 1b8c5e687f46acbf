import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { readState } from "../access";

/** What a chain's coin is called, in capitals. On the test network some have another name. */
export function coinSymbol(chainId: number): string {
  const chain = readState().chain.chains.find((listed) => listed.chainId === chainId);
  return (chain?.symbol ?? NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol ?? "").toUpperCase();
}
