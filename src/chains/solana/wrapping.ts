import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { NonEVMChainId } from "~/core/chainIds";
import { type SolanaClient, unitsIn } from "./client";
import { accountMeta, createTokenAccount, type Instruction, transfer } from "./instructions";
import { TOKEN, tokenAccountOf } from "./programAddresses";

/** Markets trade SOL as a token: wrapped SOL is the same money in a token account. */
export const WSOL = WRAPPED_NATIVE_BY_CHAIN_ID[NonEVMChainId.SOL]?.address ?? "";

/** Creates an owner's token account; null when it exists. */
export async function checkAndCreateAtaInstruction(client: SolanaClient, owner: string, mint: string) {
  const place = await client.accountAt(tokenAccountOf(owner, mint));
  return place ? null : createTokenAccount(owner, owner, mint);
}

/** Updates the token balance with the coins that were sent to the account. */
const countWrapped = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [accountMeta(tokenAccountOf(owner, WSOL), "writes")],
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

/** Wraps the whole amount. Null when so much is wrapped already, and for a wallet that never had wrapped SOL. */
export async function checkAndCreateWrapSOLInstructions(
  client: SolanaClient,
  owner: string,
  isWanted: boolean,
  lamports: bigint,
): Promise<Instruction[] | null> {
  const place = isWanted ? await client.accountAt(tokenAccountOf(owner, WSOL)) : undefined;
  return place && unitsIn(place) < lamports ? createWrapSOLInstructions(client, owner, lamports) : null;
}

/** Closes the account: all wrapped SOL and the deposit go back to the owner. */
export const createUnwrapSOLInstruction = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [accountMeta(tokenAccountOf(owner, WSOL), "writes"), accountMeta(owner, "writes"), accountMeta(owner, "signs")],
  data: new Uint8Array([9]),
});

/** Null when no SOL is wrapped. */
export async function checkAndCreateUnwrapSOLInstruction(client: SolanaClient, owner: string) {
  const place = await client.accountAt(tokenAccountOf(owner, WSOL));
  return place ? createUnwrapSOLInstruction(owner) : null;
}
