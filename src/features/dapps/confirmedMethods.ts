/**
 * What a page in the app's browser may ask of the user. The compiler leads whoever adds one on: to how its sheet reads it
 * (`readRequest.ts`), which account it names and how it is carried out (both in `ethereum.ts`).
 */
export const pageMethods = [
  "eth_sendTransaction",
  "eth_signTransaction",
  "eth_sign",
  "personal_sign",
  "eth_signTypedData",
  "eth_signTypedData_v4",
] as const;
export type PageMethod = (typeof pageMethods)[number];

/** What dapps outside may ask of the user. A page's signed transaction goes to the node without a question. */
export const dappMethods = {
  evm: [...pageMethods, "eth_sendRawTransaction"],
  solana: ["solana_signTransaction", "solana_signMessage"],
  polkadot: ["polkadot_signTransaction", "polkadot_signMessage"],
} as const;
export type DappMethod<Family extends keyof typeof dappMethods = keyof typeof dappMethods> =
  (typeof dappMethods)[Family][number];
