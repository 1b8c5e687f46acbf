import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { checkIsSolanaAddress } from "~/core/addresses";
import { NonEVMChainId } from "~/core/chainIds";
import { attempt } from "~/platform/attempt";
import { getSolanaConnection, readHolding, type SolanaClient } from "./client";
import {
  accountMeta,
  createIdempotentAssociatedTokenAccountInstruction,
  type Instruction,
  transfer,
} from "./instructions";
import { TOKEN, tokenAccountOf } from "./programAddresses";

/** Markets trade SOL as a token: wrapped SOL is the same money in a token account. */
export const WSOL = WRAPPED_NATIVE_BY_CHAIN_ID[NonEVMChainId.SOL]?.address ?? "";

// Agreed names that nothing in the app calls

/** An owner's account for tokens of one mint. */
interface TokenAccount {
  address: string;
  mint: string;
  owner: string;
  /** In base units. */
  amount: bigint;
}

/** Null when there is none, or when the node does not answer. Throws when the account was given to another owner. */
export async function getAssociatedTokenAccount(
  client: SolanaClient,
  mint: string,
  owner: string,
  allowOwnerOffCurve = false,
  commitment = "processed",
  tokenProgram?: string,
  accountProgram?: string,
): Promise<TokenAccount | null> {
  if (!allowOwnerOffCurve && !checkIsSolanaAddress(owner)) throw new Error("The owner is a program");
  const address = tokenAccountOf(owner, mint, tokenProgram, accountProgram);
  const place = await attempt(() => client.accountAt(address, commitment));
  const holding = readHolding(place, tokenProgram);
  if (!holding) return null;
  if (holding.mint !== mint || holding.owner !== owner) throw new Error("The token account is another's");
  return { address, ...holding };
}

/** Null when the account exists. */
export async function checkAndCreateAtaInstruction(owner: string, mint: string, client = getSolanaConnection()) {
  const place = await attempt(() => getAssociatedTokenAccount(client, mint, owner, true));
  return place
    ? null
    : createIdempotentAssociatedTokenAccountInstruction(owner, tokenAccountOf(owner, mint), owner, mint);
}

const findWrapped = (owner: string, client: SolanaClient) =>
  attempt(() => getAssociatedTokenAccount(client, WSOL, owner, true));

/** Updates the token balance with the coins that were sent to the account. */
const countWrapped = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [accountMeta(tokenAccountOf(owner, WSOL), "writes")],
  data: new Uint8Array([17]),
});

export async function createWrapSOLInstructions(
  owner: string,
  lamports: bigint | string,
  client = getSolanaConnection(),
): Promise<Instruction[]> {
  const making = await checkAndCreateAtaInstruction(owner, WSOL, client);
  const filling = [transfer(owner, tokenAccountOf(owner, WSOL), BigInt(lamports)), countWrapped(owner)];
  return making ? [making, ...filling] : filling;
}

/** Wraps the whole amount. Null when so much is wrapped already, and for a wallet that never had wrapped SOL. */
export async function checkAndCreateWrapSOLInstructions(
  owner: string,
  isWanted: boolean,
  lamports: bigint | string,
  client = getSolanaConnection(),
): Promise<Instruction[] | null> {
  const place = isWanted ? await findWrapped(owner, client) : undefined;
  return place && place.amount < BigInt(lamports) ? createWrapSOLInstructions(owner, lamports, client) : null;
}

/** Closes the account: all wrapped SOL and the deposit go back to the owner. */
export const createUnwrapSOLInstruction = (owner: string): Instruction => ({
  programId: TOKEN,
  keys: [accountMeta(tokenAccountOf(owner, WSOL), "writes"), accountMeta(owner, "writes"), accountMeta(owner, "signs")],
  data: new Uint8Array([9]),
});

/** Null when no SOL is wrapped. */
export async function checkAndCreateUnwrapSOLInstruction(owner: string, client = getSolanaConnection()) {
  return (await findWrapped(owner, client)) ? createUnwrapSOLInstruction(owner) : null;
}
