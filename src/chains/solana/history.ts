import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { readByCursor } from "~/core/cursorPages";
import { type HistoryPage, type HistoryQuery, LIMIT } from "~/store/reactiveTransaction/paging";
import { solanaItemOf } from "~/store/reactiveTransaction/selectors";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { SolanaClient } from "./client";
import type { ParsedInstruction, ParsedTransaction } from "./parsed";
import { tokenAccountOf } from "./programAddresses";
import { WSOL } from "./wrapping";

/** A node returns no more transactions at once. */
const MOST = 50;

interface Movement {
  from: string;
  to: string;
  /** Base units. */
  units: bigint;
}

/** The coins or tokens that an instruction moves from one account to another. */
function readMovement({ program, parsed }: ParsedInstruction, wanted: string): Movement[] {
  if (program !== wanted || !/^transfer/.test(parsed?.type ?? "") || !parsed?.info) return [];
  const { source = "", destination = "", lamports, amount, tokenAmount } = parsed.info;
  return [{ from: source, to: destination, units: BigInt(lamports ?? tokenAmount?.amount ?? amount ?? 0) }];
}

/**
 * The sum of what a transaction moves to or from an account. The first counterparty stands for all. Undefined when the
 * account is not involved.
 */
function movementAt(account: string, { meta, transaction }: ParsedTransaction, program: "system" | "spl-token") {
  const inner = (meta?.innerInstructions ?? []).flatMap(({ instructions }) => instructions);
  const moved = [...transaction.message.instructions, ...inner]
    .flatMap((instruction) => readMovement(instruction, program))
    .filter(({ from, to }) => [from, to].includes(account));
  const [first] = moved;
  if (!first) return undefined;
  const sum = moved.reduce((total, { to, units }) => (to === account ? total + units : total - units), 0n);
  const isIncoming = sum > 0n || (sum === 0n && first.to === account);
  const other = moved.find(({ to }) => (to === account) === isIncoming) ?? first;
  return { ...other, units: sum < 0n ? -sum : sum };
}

/** The owners of the token accounts in a transaction. */
function ownersIn({ meta, transaction }: ParsedTransaction) {
  const { accountKeys } = transaction.message;
  const balances = [...(meta?.preTokenBalances ?? []), ...(meta?.postTokenBalances ?? [])];
  return new Map(balances.map(({ accountIndex, owner }) => [accountKeys[accountIndex]?.pubkey, owner]));
}

/**
 * Address poisoning: anyone can send a transfer "from" this wallet to an address that looks like an earlier receiver.
 * It fails, since the signature is missing, but it is listed. Only failures that the wallet has signed itself are kept.
 */
const isPlanted = ({ meta, transaction }: ParsedTransaction, wallet: string) =>
  Boolean(meta?.err) && !transaction.message.accountKeys.some(({ pubkey, signer }) => signer && pubkey === wallet);

/** In SOL: what the payer has paid besides the amount, deposits for new token accounts included. */
export function feeOf({ meta }: Pick<ParsedTransaction, "meta">): string {
  if (!meta) return "0";
  const before = new Set(meta.preTokenBalances?.map(({ accountIndex }) => accountIndex));
  const made = (meta.postTokenBalances ?? []).filter(({ accountIndex }) => !before.has(accountIndex));
  const deposits = made.map(({ accountIndex: at, mint, uiTokenAmount }) => {
    const wrapped = mint === WSOL ? BigInt(uiTokenAmount.amount) : 0n;
    return BigInt(meta.postBalances[at] ?? 0) - BigInt(meta.preBalances[at] ?? 0) - wrapped;
  });
  return formatBigNumber(
    deposits.reduce((sum, deposit) => sum + deposit, BigInt(meta.fee)),
    9,
  );
}

function readTransaction(found: ParsedTransaction, wallet: string, mint = ""): TrackedTransaction[] {
  const { signatures } = found.transaction;
  const [id = ""] = signatures;
  const movement = mint
    ? movementAt(tokenAccountOf(wallet, mint), found, "spl-token")
    : movementAt(wallet, found, "system");
  if (!movement || isPlanted(found, wallet)) return [];

  const owners = ownersIn(found);
  const ownerOf = (account: string) => (mint && owners.get(account)) || account;
  const balances = [...(found.meta?.postTokenBalances ?? []), ...(found.meta?.preTokenBalances ?? [])];
  const decimals = mint ? balances.find((one) => one.mint === mint)?.uiTokenAmount.decimals : 9;
  // Without the decimals the amount is unknown.
  if (decimals === undefined) return [];
  const blockTime = (found.blockTime ?? 0) * 1000;
  return [
    {
      id,
      hashes: signatures,
      from: ownerOf(movement.from),
      to: ownerOf(movement.to),
      value: formatBigNumber(movement.units, decimals),
      fee: feeOf(found),
      createdTime: blockTime,
      blockTime,
      chainId: NonEVMChainId.SOL,
      status: found.meta?.err ? "failed" : "successful",
      ...(mint && { contractInfo: { address: mint, symbol: "", decimals } }),
    },
  ];
}

/** A page, from 1, of the transactions that name an account, newest first. */
export const readSignatures = (client: SolanaClient, place: string, page: number, limit: number, leastSlot?: number) =>
  readByCursor([place, limit, leastSlot].join(" "), page, async (before) => {
    const rows = await client.signaturesOf(place, { limit, before, minContextSlot: leastSlot });
    return { rows, next: rows.length < limit ? undefined : rows.at(-1)?.signature };
  });

/** A page of a wallet's payments, in coins or in one token. Throws when the node does not answer. */
export async function readHistory(client: SolanaClient, wallet: string, query: HistoryQuery): Promise<HistoryPage> {
  const { contractAddress: mint, page, offset } = query;
  const place = mint ? tokenAccountOf(wallet, mint) : wallet;
  const listed = await readSignatures(client, place, page, Math.min(offset, MOST));
  return { transactions: await readListed(client, listed, wallet, mint), found: listed.length };
}

async function readListed(client: SolanaClient, listed: { signature: string }[], wallet: string, mint?: string) {
  const found = await client.transactionsOf(listed.map(({ signature }) => signature));
  return found.flatMap((one) => (one ? readTransaction(one, wallet, mint) : []));
}

export interface TransferQuery {
  limit?: number;
  /** Asks for the transfers before this one. */
  lastSignature?: string;
}

/** `hasGap`: these are fewer than asked for. */
export interface TransferPage {
  transactions: ReturnType<typeof solanaItemOf>[];
  hasGap: boolean;
}

/** The same for one token, by the last transfer that is known instead of by page. */
export async function readTransfers(
  client: SolanaClient,
  wallet: string,
  mint: string,
  { limit = LIMIT, lastSignature: before }: TransferQuery,
): Promise<TransferPage> {
  const listed = await client.signaturesOf(tokenAccountOf(wallet, mint), { limit: Math.min(limit, MOST), before });
  const transactions = (await readListed(client, listed, wallet, mint)).map(solanaItemOf);
  return { transactions, hasGap: listed.length > 0 && transactions.length < limit };
}
