import { checkIsSolanaAddress } from "~/core/addresses";
import { toUnits } from "~/core/amounts";
import { decimalsIn, isUserAccount, type SolanaClient } from "./client";
import {
  createIdempotentAssociatedTokenAccountInstruction,
  type Instruction,
  transfer,
  transferToken,
} from "./instructions";
import { compileMessage } from "./message";
import { tokenAccountOf } from "./programAddresses";

/** A token from the app's lists. */
export interface SolanaToken {
  address: string;
  symbol?: string;
  /** Undefined when the list lacks them: then the chain's are used. */
  decimals?: number;
}

/** The instructions of a payment, and its deposit. */
export interface Plan {
  instructions: Instruction[];
  /** In lamports: the deposit for the receiver's new token account, which the payer pays. */
  deposit: bigint;
}

const UNSPENDABLE = "Nobody could spend what is sent there";

/** Throws when the funds would be lost. */
export async function planSol(client: SolanaClient, from: string, to: string, lamports: bigint): Promise<Plan> {
  if (!checkIsSolanaAddress(to)) throw new Error("Not an address");
  if (!isUserAccount(await client.accountAt(to))) throw new Error(UNSPENDABLE);
  return { instructions: [transfer(from, to, lamports)], deposit: 0n };
}

/** Creates the receiver's token account in the same transaction when it does not exist yet. */
export async function planToken(
  client: SolanaClient,
  from: string,
  to: string,
  amount: string,
  { address: mint, decimals }: SolanaToken,
): Promise<Plan> {
  if (!checkIsSolanaAddress(to)) throw new Error("Not an address");
  const account = tokenAccountOf(to, mint);
  const [place, receiver, token] = await client.accountsAt([account, to, mint]);
  if (!isUserAccount(receiver)) throw new Error(UNSPENDABLE);
  const known = decimalsIn(token);
  // When the list and the chain disagree about the decimals, the amount is uncertain.
  if (known === undefined || (decimals !== undefined && decimals !== known))
    throw new Error("A token's decimals are uncertain");
  const paying = transferToken(from, to, mint, toUnits(amount, known), known);
  if (place) return { instructions: [paying], deposit: 0n };
  const deposit = BigInt(await client.depositForTokens());
  const opening = createIdempotentAssociatedTokenAccountInstruction(from, account, to, mint);
  return { instructions: [opening, paying], deposit };
}

/** A payment that can be signed at once. */
export interface Draft extends Pick<Plan, "instructions"> {
  /** The one that the transaction names. */
  block: Awaited<ReturnType<SolanaClient["latestBlock"]>>;
  /** In lamports, deposits included. */
  price: bigint;
}

/** Throws when the fee cannot be read: it must not count as 0. */
export async function draft(client: SolanaClient, from: string, planning: Promise<Plan>): Promise<Draft> {
  const [{ instructions, deposit }, block] = await Promise.all([planning, client.latestBlock()]);
  const fee = await client.feeOf(compileMessage(from, block.blockhash, instructions));
  return { instructions, block, price: BigInt(fee) + deposit };
}
