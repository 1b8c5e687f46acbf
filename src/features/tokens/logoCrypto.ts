import { readState } from "~/store/access";

/** The logo that the app has come across for a coin or token id, as known at this moment. */
export function logoCrypto(key: string): string | undefined {
  const logos = readState().config?.logCrypto ?? {};
  return Object.hasOwn(logos, key) ? logos[key] : undefined;
}
