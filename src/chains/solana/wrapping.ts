import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { NonEVMChainId } from "~/core/chainIds";
import { type SolanaClient, unitsIn } from "./client";
import { createTokenAccount, type Instruction, transfer, use } from "./instructions";
import { TOKEN, tokenAccountOf } from "./programAddresses";

/** Markets trade the chain's coin as a token: what is wrapped is the same money in another account. */
export const WSOL = WRAPPED_NATIVE_BY_CHAIN_ID[NonEVMChainId.SOL]?.address ?? "";

/** Makes the place for an owner's tokens; null where it is there already. */
export async function checkAndCreateAtaInstruction(client: SolanaClient, owner: string, mint: string) {
  const place = await client.accountAt(tokenAccountOf(owner, mint));
  return place ? null : createTokenAccount(owner, owner, mint);
}

/** Coins that arrived by themselves count as tokens from then on. */
const countWrapped = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [use(tokenAccountOf(owner, WSOL), "writes")],
  data: new Uint8Array([17]),
});

export async function createWrapSOLInstructions(
  client: SolanaClient,
  owner: string,
  lamports: bigint,
): Promise<Instruction[]> {
  const making = await checkAndCreateAtaInstruction(client, owner, WSOL);
  const filling = [transfer(owner, tokenAccountOf(owner, WSOL), lamports), countWrapped(owner)];
  return making ? [making, ...filling] : filling;
}

/** Wraps the whole amount, unless so much is wrapped already. Null as well for a wallet that never wrapped any. */
export async function checkAndCreateWrapSOLInstructions(
  client: SolanaClient,
  owner: string,
  isWanted: boolean,
  lamports: bigint,
): Promise<Instruction[] | null> {
  const place = isWanted ? await client.accountAt(tokenAccountOf(owner, WSOL)) : undefined;
  return place && unitsIn(place) < lamports ? createWrapSOLInstructions(client, owner, lamports) : null;
}

/** Everything that is wrapped, and the account's deposit, go back to the owner. */
export const createUnwrapSOLInstruction = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [use(tokenAccountOf(owner, WSOL), "writes"), use(owner, "writes"), use(owner, "signs")],
  data: new Uint8Array([9]),
});

/** Null when nothing is wrapped. */
export async function checkAndCreateUnwrapSOLInstruction(client: SolanaClient, owner: string) {
  const place = await client.accountAt(tokenAccountOf(owner, WSOL));
  return place ? createUnwrapSOLInstruction(owner) : null;
}
