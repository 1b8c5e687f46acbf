import type { SubstrateClient } from "./client";
import { prepareExtrinsic } from "./extrinsic";
import { accountOf } from "./holdings";
import type { Runtime } from "./runtime";

/** What each transaction of an account needs to know. */
export interface Ground {
  runtime: Runtime;
  genesisHash: string;
  /** How many transactions the account has sent, as far as the node knows. */
  nonce: number;
}

/** Asked together: a slow node takes seconds for each answer. */
export async function readGround(client: SubstrateClient, account: string): Promise<Ground> {
  const [runtime, genesisHash, nonce] = await Promise.all([
    client.runtime(),
    client.genesisHash(),
    client.nextNonce(account),
  ]);
  return { runtime, genesisHash, nonce };
}

/** A dummy: the fee depends only on the signature's length. */
const NO_SIGNATURE = new Uint8Array(64).fill(1);

/** The fee of an account's call, in base units. */
export function feeOfCall(
  client: SubstrateClient,
  account: string,
  { runtime, genesisHash, nonce }: Ground,
  call: Uint8Array,
): Promise<bigint> {
  const draft = prepareExtrinsic(runtime, call, { nonce, genesisHash, birth: { height: 0, hash: genesisHash } });
  return client.feeOf(draft.seal(accountOf(account), NO_SIGNATURE));
}
