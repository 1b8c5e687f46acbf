import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { readByCursor } from "~/core/cursorPages";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { HistoryPage, HistoryQuery } from "~/store/transaction/paging";
import type { SolanaClient } from "./client";
import type { ParsedInstruction, ParsedTransaction } from "./parsed";
import { tokenAccountOf } from "./programAddresses";

/** A node reads no more transactions at once. */
const MOST = 50;

interface Movement {
  from: string;
  to: string;
  /** Base units. */
  units: bigint;
}

/** What an instruction moves from one account to another, of coins or of tokens. */
function readMovement({ program, parsed }: ParsedInstruction, wanted: string): Movement[] {
  if (program !== wanted || !/^transfer/.test(parsed?.type ?? "") || !parsed?.info) return [];
  const { source = "", destination = "", lamports, amount, tokenAmount } = parsed.info;
  return [{ from: source, to: destination, units: BigInt(lamports ?? tokenAmount?.amount ?? amount ?? 0) }];
}

/**
 * What a transaction moves to or from an account, put together: the first one who gives or takes stands for all. Nothing
 * when the account has no part in it.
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

/** Who holds the token accounts of a transaction. */
function ownersIn({ meta, transaction }: ParsedTransaction) {
  const { accountKeys } = transaction.message;
  const balances = [...(meta?.preTokenBalances ?? []), ...(meta?.postTokenBalances ?? [])];
  return new Map(balances.map(({ accountIndex, owner }) => [accountKeys[accountIndex]?.pubkey, owner]));
}

/**
 * Anybody can write a transfer "from" this wallet that the chain then fails for want of a signature, to an address that looks
 * like one that was paid before. Only its own failures are part of a wallet's history.
 */
const isPlanted = ({ meta, transaction }: ParsedTransaction, wallet: string) =>
  Boolean(meta?.err) && !transaction.message.accountKeys.some(({ pubkey, signer }) => signer && pubkey === wallet);

function readTransaction(found: ParsedTransaction, wallet: string, mint = ""): TrackedTransaction[] {
  const [id = ""] = found.transaction.signatures;
  const movement = mint
    ? movementAt(tokenAccountOf(wallet, mint), found, "spl-token")
    : movementAt(wallet, found, "system");
  if (!movement || isPlanted(found, wallet)) return [];

  const owners = ownersIn(found);
  const ownerOf = (account: string) => (mint && owners.get(account)) || account;
  const balances = [...(found.meta?.postTokenBalances ?? []), ...(found.meta?.preTokenBalances ?? [])];
  const decimals = mint ? balances.find((one) => one.mint === mint)?.uiTokenAmount.decimals : 9;
  // Without its point nobody can tell how much it was.
  if (decimals === undefined) return [];
  const blockTime = (found.blockTime ?? 0) * 1000;
  return [
    {
      id,
      hashes: [id],
      from: ownerOf(movement.from),
      to: ownerOf(movement.to),
      value: formatBigNumber(movement.units, decimals),
      fee: formatBigNumber(found.meta?.fee ?? 0, 9),
      createdTime: blockTime,
      blockTime,
      chainId: NonEVMChainId.SOL,
      status: found.meta?.err ? "failed" : "successful",
      ...(mint && { contractInfo: { address: mint, symbol: "", decimals } }),
    },
  ];
}

/** A page of what a wallet has paid and got, of coins or of one token. Throws when the node does not tell. */
export async function readHistory(client: SolanaClient, wallet: string, query: HistoryQuery): Promise<HistoryPage> {
  const { contractAddress: mint, page, offset } = query;
  const place = mint ? tokenAccountOf(wallet, mint) : wallet;
  const limit = Math.min(offset, MOST);
  const signatures = await readByCursor(`${place} ${limit}`, page, async (before) => {
    const rows = (await client.signaturesOf(place, limit, before)).map(({ signature }) => signature);
    return { rows, next: rows.length < limit ? undefined : rows.at(-1) };
  });
  const found = await client.transactionsOf(signatures);
  const transactions = found.flatMap((one) => (one ? readTransaction(one, wallet, mint) : []));
  return { transactions, found: signatures.length };
}
