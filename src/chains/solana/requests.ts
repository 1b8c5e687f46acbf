import { base58 } from "@scure/base";
import { decodeBase58 } from "~/core/base58";
import type { AccountUse } from "./instructions";
import { keyOf } from "./programAddresses";
import { prepare, type Transaction, withSignature } from "./transaction";

/** A transaction as WalletConnect describes it. */
export interface TransactionRequest {
  feePayer: string;
  recentBlockhash: string;
  instructions: { programId: string; data?: string | ArrayLike<number>; keys: AccountUse[] }[];
  /** The signatures that exist already. */
  partialSignatures: { pubkey: string; signature: string }[];
}

export interface MessageRequest {
  pubkey: string;
  /** In base 58. */
  message: string;
}

const readData = (data: string | ArrayLike<number> = "") =>
  typeof data === "string" ? decodeBase58(data) : Uint8Array.from(data);

/** Throws when the request is malformed. */
export function deserialiseTransaction(request: TransactionRequest): Transaction {
  const { feePayer, recentBlockhash, instructions, partialSignatures } = request;
  // Without this check an invalid key would become another account in the message.
  for (const { programId, keys } of instructions)
    for (const key of [programId, ...keys.map((one) => one.pubkey)]) keyOf(key);
  const steps = instructions.map(({ programId, data, keys }) => ({
    programId,
    data: readData(data),
    keys: keys.map(({ pubkey, isSigner, isWritable }) => ({ pubkey, isSigner, isWritable })),
  }));
  return partialSignatures.reduce(
    (transaction, { pubkey, signature }) => withSignature(transaction, pubkey, base58.decode(signature)),
    prepare(feePayer, recentBlockhash, steps),
  );
}
