/*
 * Answers a block explorer's questions about an account's transactions and token transfers from
 * the blocks of an EVM node. Each chain has one index, which reads the blocks added since the last
 * request along with their receipts and keeps them in memory. A request waits for that reading,
 * turns the entries into rows of text, and then filters, orders and cuts them to a page.
 */
import type { Hex } from "viem";
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";
import type { Call } from "../node";
import { tokensOf } from "../tokens";

interface Transaction {
  hash: Hex;
  nonce: Hex;
  from: Hex;
  to: Hex | null;
  value: Hex;
  gas: Hex;
  input: Hex;
}
interface Receipt {
  status: Hex;
  gasUsed: Hex;
  effectiveGasPrice: Hex;
  contractAddress: Hex | null;
  logs: { address: Hex; topics: Hex[]; data: Hex }[];
}
interface Block {
  number: Hex;
  hash: Hex;
  timestamp: Hex;
  transactions: Transaction[];
}
interface Entry {
  block: Block;
  transaction: Transaction;
  receipt: Receipt;
}

const TRANSFER = "0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef";
/**
 * The node writes quantities in hexadecimal, the rows in decimal: `0x10` becomes `16`.
 */
const text = (quantity: Hex) => BigInt(quantity).toString();
/**
 * An indexed address fills a topic of 64 hexadecimal digits with zeros in front, so the last 40
 * digits are the address.
 */
const accountIn = (topic = "") => `0x${topic.slice(-40)}`;

/** Reads a chain block by block and remembers what it has read. Each answer waits for the newest block. */
function indexOf(chain: Chain) {
  const entries: Entry[] = [];
  // The first block not read yet; all blocks below it are already in `entries`.
  let next = 0;
  let reading = Promise.resolve();

  const read = async <Answer>(calls: Call[]) => (await chain.ask(...calls)) as Answer[];
  async function readOn() {
    const [head] = await chain.ask(["eth_blockNumber"]);
    while (next <= Number(head)) {
      // Asks for at most 1000 blocks at once. With the head at 2500 and nothing read, the rounds
      // cover 0 to 999, 1000 to 1999 and 2000 to 2500.
      const numbers = Array.from({ length: Math.min(Number(head) - next + 1, 1000) }, (_, at) => next + at);
      const blocks = await read<Block>(
        numbers.map((number) => ["eth_getBlockByNumber", `0x${number.toString(16)}`, true]),
      );
      const found = blocks.flatMap((block) => block.transactions.map((transaction) => ({ block, transaction })));
      const receipts = await read<Receipt>(
        found.map(({ transaction }) => ["eth_getTransactionReceipt", transaction.hash]),
      );
      // Receipts are matched to transactions by position alone, so the answers have to come in the
      // order of the calls.
      entries.push(...receipts.map((receipt, at) => ({ ...(found[at] as (typeof found)[0]), receipt })));
      // Moves on only after blocks and receipts have both arrived. If either request fails, the
      // next reading starts at the same block, and no entry is stored twice.
      next += numbers.length;
    }
  }

  return async () => {
    // Readings queue up behind each other, since two at once would start at the same `next` and
    // store the same entries. The catch keeps one failed reading from failing all later ones;
    // whoever waited for it still gets the error.
    reading = reading.catch(() => {}).then(readOn);
    await reading;
    return entries;
  };
}

/** What every row tells of its transaction. */
const common = ({ block, transaction, receipt }: Entry) => ({
  blockNumber: text(block.number),
  blockHash: block.hash,
  timeStamp: text(block.timestamp),
  hash: transaction.hash,
  nonce: text(transaction.nonce),
  gas: text(transaction.gas),
  gasPrice: text(receipt.effectiveGasPrice),
  gasUsed: text(receipt.gasUsed),
});

/**
 * A transaction that creates a contract has no `to`, so that stays empty and `contractAddress`
 * names the new contract.
 */
function transactionRow(entry: Entry) {
  const { from, to, value, input } = entry.transaction;
  const isFailed = entry.receipt.status !== "0x1";
  return {
    ...common(entry),
    from,
    to: to ?? "",
    contractAddress: entry.receipt.contractAddress ?? "",
    value: text(value),
    input,
    isError: isFailed ? "1" : "0",
    txreceipt_status: isFailed ? "0" : "1",
  };
}

/** One row for each transfer of a token. */
function transferRows(chainId: number, entry: Entry) {
  // Three topics are the event's signature, the sender and the receiver, with the amount in the
  // data. An ERC-721 transfer has the same signature but its token number as a fourth topic, so it
  // is left out here.
  const transfers = entry.receipt.logs.filter(({ topics }) => topics[0] === TRANSFER && topics.length === 3);
  return transfers.map(({ address, topics, data }) => {
    const token = tokensOf(chainId).find((one) => one.address.toLowerCase() === address);
    return {
      ...common(entry),
      from: accountIn(topics[1]),
      to: accountIn(topics[2]),
      contractAddress: address,
      value: text(data),
      tokenName: token?.name ?? "",
      tokenSymbol: token?.symbol ?? "",
      tokenDecimal: token && !token.isObscure ? String(token.decimals) : "",
      input: "deprecated",
    };
  });
}

/**
 * An empty history also gets status 0, like an error; only the message and the result tell them
 * apart.
 */
const answer = (result: unknown[] | string, message = "OK") =>
  Response.json({ status: message === "OK" ? "1" : "0", message, result });

/** What it says of accounts that have done nothing, as all of them on a chain that nobody has called yet. */
export const emptyHistory = () => answer([], "No transactions found");

/** Some explorers serve everybody. */
const WITHOUT_KEYS = [ChainId.ZKSYNC, ChainId.ZETA_TESTNET];

/** The explorers of the EVM chains. Everything that they tell stands in the chain's own blocks. */
export function explorer(chains: Map<string, Chain>) {
  // Keyed by the chain object and not by its id, so another chain put under the same id starts
  // with an empty index.
  const indexes = new WeakMap<Chain, ReturnType<typeof indexOf>>();

  return async (request: Request, path: string) => {
    const [id = "", api] = path.split("/");
    const chain = chains.get(id);
    if (!chain || api !== "api") return new Response("This chain is not simulated", { status: 503 });

    const query = new URL(request.url).searchParams;
    // Lower case lets an address with a checksum match the node's, which are compared as plain
    // strings below.
    const asked = (name: string) => query.get(name)?.toLowerCase() ?? "";
    if (!asked("apikey") && !WITHOUT_KEYS.includes(Number(id))) return answer("Missing/Invalid API Key", "NOTOK");
    if (!/^0x[\da-f]{40}$/.test(asked("address"))) return answer("Error! Invalid address format", "NOTOK");

    const readAll = indexes.get(chain) ?? indexOf(chain);
    // Stored before the first await, so that requests arriving together share one index.
    indexes.set(chain, readAll);
    const entries = await readAll();
    const lists: Record<string, () => { from: string; to: string; contractAddress: string }[]> = {
      txlist: () => entries.map(transactionRow),
      tokentx: () => entries.flatMap((entry) => transferRows(Number(id), entry)),
    };
    const list = asked("module") === "account" && lists[asked("action")];
    if (!list) return answer("Error! Missing Or invalid Action name", "NOTOK");

    const token = asked("contractaddress");
    const rows = list().filter(
      ({ from, to, contractAddress }) => [from, to].includes(asked("address")) && (!token || contractAddress === token),
    );
    // `filter` has made a new array, so reversing it leaves the shared entries in block order.
    if (asked("sort") === "desc") rows.reverse();
    const [page, size] = [Number(asked("page")), Number(asked("offset"))];
    // `page=2&offset=10` shows the 11th to the 20th row; if either is missing or zero, all rows
    // are shown.
    const shown = page && size ? rows.slice((page - 1) * size, page * size) : rows;
    return shown.length ? answer(shown) : emptyHistory();
  };
}
