import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { readByCursor } from "~/core/cursorPages";
import { readState } from "~/store/access";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { TronClient } from "./client";
import { addressHexToStr } from "./hexAddress";
import { fromBigNumber } from "./units";

const chainId = NonEVMChainId.TRON;

/** A transaction as the indexer returns it. Amounts are in sun, addresses in hex. */
interface Entry {
  txID: string;
  ret?: { contractRet: string; fee?: number }[];
  net_fee?: number;
  energy_fee?: number;
  block_timestamp: number;
  raw_data: {
    contract: {
      type: string;
      parameter: {
        value: {
          owner_address: string;
          to_address?: string;
          contract_address?: string;
          /** Of energy that is lent. */
          receiver_address?: string;
          amount?: number;
          call_value?: number;
        };
      };
    }[];
  };
}

/** A payment that a contract made during a transaction. */
interface InternalEntry {
  internal_tx_id: string;
  tx_id: string;
  from_address: string;
  to_address: string;
  block_timestamp: number;
  /** Amounts by the token's number; TRX is "_". */
  data?: { rejected?: boolean; call_value?: { _?: number } };
}

interface TokenEntry {
  transaction_id: string;
  from: string;
  to: string;
  value: string;
  type?: string;
  block_timestamp: number;
  token_info?: { address?: string; name?: string; symbol?: string; decimals?: number };
}

const common = (id: string, blockTime: number) => ({ id, hashes: [id], createdTime: blockTime, blockTime, chainId });

/** The contract's caller has paid the fee. Calls that moved no TRX are no payments. */
function readInternalEntry({ internal_tx_id, tx_id, from_address, to_address, block_timestamp, data }: InternalEntry) {
  const sun = data?.call_value?._;
  if (!sun || data?.rejected) return [];
  return [
    {
      ...common(internal_tx_id, block_timestamp),
      hashes: [tx_id],
      from: addressHexToStr(from_address),
      to: addressHexToStr(to_address),
      value: fromBigNumber(sun),
      fee: "0",
      status: "successful",
    } satisfies TrackedTransaction,
  ];
}

function readEntry({ txID, ret, net_fee = 0, energy_fee = 0, block_timestamp, raw_data }: Entry): TrackedTransaction[] {
  const [contract] = raw_data.contract;
  if (!contract) return [];
  const { owner_address, to_address, contract_address, receiver_address, amount, call_value } =
    contract.parameter.value;
  const isTransfer = contract.type === "TransferContract";
  return [
    {
      ...common(txID, block_timestamp),
      from: addressHexToStr(owner_address),
      to: addressHexToStr(to_address ?? contract_address ?? receiver_address ?? ""),
      value: fromBigNumber(isTransfer ? amount : call_value),
      fee: fromBigNumber(ret?.[0]?.fee || net_fee + energy_fee),
      status: ret?.[0]?.contractRet === "SUCCESS" ? "successful" : "failed",
      extraInfo: isTransfer ? undefined : { method: contract.type, args: {} },
    },
  ];
}

/**
 * Address poisoning: anyone can add a transfer of 0 "from" this wallet, to an address that looks like an earlier
 * receiver. Those that this device has not sent are left out.
 */
export async function readTokenEntries(client: TronClient, contract: string, wallet: string, entries: TokenEntry[]) {
  const sent = readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, contract)] ?? {};
  const decimals = await client.decimalsOf(contract);
  return entries
    .filter(({ type = "Transfer" }) => type === "Transfer")
    .filter(({ value, transaction_id }) => BigInt(value) > 0n || transaction_id in sent)
    .map(({ transaction_id, from, to, value, block_timestamp, token_info = {} }): TrackedTransaction => {
      const { name, symbol = "" } = token_info;
      return {
        ...common(transaction_id, block_timestamp),
        from,
        to,
        value: formatBigNumber(value, decimals),
        fee: "0",
        status: "successful",
        contractInfo: { address: contract, name, symbol, decimals },
      };
    });
}

type Row = Entry | InternalEntry;

export const readRow = (row: Row) => ("internal_tx_id" in row ? readInternalEntry(row) : readEntry(row));

/** The indexer returns no more at once. */
const MOST = 200;

type Question = Pick<HistoryQuery, "page" | "offset" | "contractAddress">;

function readPage(client: TronClient, account: string, { page, offset, contractAddress = "" }: Question) {
  const limit = Math.min(offset, MOST);
  return readByCursor([account, contractAddress, limit].join(" "), page, async (cursor) => {
    const query = { limit, fingerprint: cursor, contract_address: contractAddress || undefined };
    const read = contractAddress ? client.getTRC20TransactionHistory : client.getTrxTransactionHistory;
    const { data, meta } = await read(account, query);
    return { rows: data, next: meta?.fingerprint };
  });
}

/** An account's transactions and the TRX payments that it has received, newest first. */
export const readRows = (client: TronClient, account: string, question: Omit<Question, "contractAddress">) =>
  readPage(client, account, question) as Promise<Row[]>;

/** A page of an address's history, of its coin or of one token. Throws when the indexer does not answer. */
export async function readHistory(client: TronClient, account: string, query: HistoryQuery): Promise<HistoryPage> {
  const { contractAddress, address: wallet, page, offset } = query;
  if (!contractAddress) {
    const rows = await readRows(client, account, { page, offset });
    return { transactions: rows.flatMap(readRow), found: rows.length };
  }
  const entries = (await readPage(client, account, query)) as TokenEntry[];
  return { transactions: await readTokenEntries(client, contractAddress, wallet, entries), found: entries.length };
}
