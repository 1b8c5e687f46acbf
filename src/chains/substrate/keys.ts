import { hex } from "@scure/base";
import { secretFromSeed, sign } from "@scure/sr25519";
import "~/keys/curves";
import { type SensitiveWalletRecord, seedVYNOf } from "~/keys/walletRecord";

/** The wallet's key on all Substrate chains; undefined when the record has neither phrase nor secret. */
export async function secretKeyOf(record: SensitiveWalletRecord): Promise<Uint8Array | undefined> {
  const secret = await seedVYNOf(record);
  return secret ? secretFromSeed(hex.decode(secret.slice(2))) : undefined;
}

export const signText = (text: string, secretKey: Uint8Array) =>
  `0x${hex.encode(sign(secretKey, new TextEncoder().encode(text)))}`;
