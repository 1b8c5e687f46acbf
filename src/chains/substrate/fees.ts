import type { SubstrateClient } from "./client";
import { prepareExtrinsic } from "./extrinsic";
import { accountOf } from "./holdings";
import type { Runtime } from "./runtime";

/** A dummy: the fee depends only on the signature's length. */
const NO_SIGNATURE = new Uint8Array(64).fill(1);

/** The fee of an account's call, in base units. */
export async function feeOfCall(
  client: SubstrateClient,
  account: string,
  runtime: Runtime,
  call: Uint8Array,
): Promise<bigint> {
  const [genesisHash, nonce] = await Promise.all([client.genesisHash(), client.nextNonce(account)]);
  const draft = prepareExtrinsic(runtime, call, { nonce, genesisHash, birth: { height: 0, hash: genesisHash } });
  return client.feeOf(draft.seal(accountOf(account), NO_SIGNATURE));
}
