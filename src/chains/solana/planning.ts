import { checkIsSolanaAddress } from "~/core/addresses";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { decimalsIn, isUserAccount, type SolanaClient } from "./client";
import { createTokenAccount, type Instruction, transfer, transferToken } from "./instructions";
import { compileMessage } from "./message";
import { tokenAccountOf } from "./programAddresses";

const DECIMALS = 9;
export const toLamports = (amount: string) => toUnits(amount, DECIMALS);
export const toSol = (lamports: bigint | number) => formatBigNumber(lamports, DECIMALS);

/** A token as the app's lists have it. */
export interface SolanaToken {
  address: string;
  symbol?: string;
  /** Nothing when the list does not say: then the chain alone does. */
  decimals?: number;
}

/** What a payment asks of the chain. */
export interface Plan {
  instructions: Instruction[];
  /** In lamports: what the receiver's new token account must hold. The payer gives it. */
  deposit: bigint;
}

const UNSPENDABLE = "Nobody could spend what is sent there";

/** Throws when it must not be sent. */
export async function planSol(client: SolanaClient, from: string, to: string, lamports: bigint): Promise<Plan> {
  if (!checkIsSolanaAddress(to)) throw new Error("Not an address");
  if (!isUserAccount(await client.accountAt(to))) throw new Error(UNSPENDABLE);
  return { instructions: [transfer(from, to, lamports)], deposit: 0n };
}

/** The place for a receiver who never held the token is made in the same transaction: both happen, or neither. */
export async function planToken(
  client: SolanaClient,
  from: string,
  to: string,
  amount: string,
  { address: mint, decimals }: SolanaToken,
): Promise<Plan> {
  if (!checkIsSolanaAddress(to)) throw new Error("Not an address");
  const [place, receiver, token] = await client.accountsAt([tokenAccountOf(to, mint), to, mint]);
  if (!isUserAccount(receiver)) throw new Error(UNSPENDABLE);
  const known = decimalsIn(token);
  // Where a list and the chain disagree about the point, nobody knows how much an amount is.
  if (known === undefined || (decimals !== undefined && decimals !== known))
    throw new Error("A token's decimals are uncertain");
  const paying = transferToken(from, to, mint, toUnits(amount, known), known);
  if (place) return { instructions: [paying], deposit: 0n };
  const deposit = BigInt(await client.depositForTokens());
  return { instructions: [createTokenAccount(from, to, mint), paying], deposit };
}

/** In lamports, deposits included. Throws when nobody can tell: unknown is not nothing. */
export async function priceOf(client: SolanaClient, from: string, { instructions, deposit }: Plan): Promise<bigint> {
  const { blockhash } = await client.latestBlock();
  return BigInt(await client.feeOf(compileMessage(from, blockhash, instructions))) + deposit;
}
