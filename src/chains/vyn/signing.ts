import type { SensitiveWalletRecord } from "~/keys/walletRecord";
import { secretKeyOf, signText } from "../substrate/keys";

/** A text signed by a wallet that need not be the connected one; "" without a key. */
export async function signWith(secrets: SensitiveWalletRecord, text: string): Promise<string> {
  const key = await secretKeyOf(secrets);
  return key ? signText(text, key) : "";
}
