/*
 * Answers HTTP requests as a Tron full node, as the indexer that lists an account's history, and
 * as an explorer that describes tokens. The services at the end split the path: "wallet" calls go
 * to a table of named answers, and "v1/accounts" calls go to the account lists. Addresses become
 * hex on the way in, are compared and looked up in that form, and turn back into text where an
 * answer calls for it. Balances, fees and transactions come from the node that is handed in, so
 * both halves tell the same story.
 */
import { keccak_256 } from "@noble/hashes/sha3.js";
import type { Service } from "../server";
import { type Entry, type Payout, Refused, type Token, type Transaction, type TronNode, tokens } from "../tron";
import { toHex, toText } from "../tronAccounts";
import { hasGifts } from "../weather";

/**
 * One shape serves the bodies of all wallet calls. Every field is therefore optional, and each
 * answer has to cope with those that are absent.
 */
interface Question {
  address?: string;
  value?: string;
  visible?: boolean;
  owner_address?: string;
  to_address?: string;
  amount?: number;
  contract_address?: string;
  function_selector?: string;
  parameter?: string;
  fee_limit?: number;
  txID?: string;
  signature?: string[];
}

/**
 * A contract's words are 32 bytes, hence 64 hex digits: 6 becomes 63 zeros and a 6.
 */
const word = (value: number | bigint) => value.toString(16).padStart(64, "0");
/**
 * A text is returned as its offset (32, past the first word), its length and its bytes, filled up
 * to a word. "USDT" gives 20 and 4 in hex, each led by zeros, then 55534454 followed by zeros.
 * This holds for ASCII texts of at most 32 bytes.
 */
const textWords = (text: string) => word(32) + word(text.length) + Buffer.from(text).toString("hex").padEnd(64, "0");
const inHex = (text: string) => Buffer.from(text).toString("hex");

/** A node writes addresses the way it was asked. */
function show(transaction: Transaction, visible = false) {
  // Without the flag the addresses stay in hex, which is how the rest of this code compares them.
  if (!visible) return { visible, ...transaction };
  const [contract] = transaction.raw_data.contract;
  // Only fields whose names end in "_address" are rewritten. New objects are made at each level,
  // because changing the transaction in place would also change it for whoever else holds it.
  const value = Object.entries(contract.parameter.value).map(([name, one]) => [
    name,
    /_address$/.test(name) ? toText(String(one)) : one,
  ]);
  const parameter = { ...contract.parameter, value: Object.fromEntries(value) };
  return { visible, ...transaction, raw_data: { ...transaction.raw_data, contract: [{ ...contract, parameter }] } };
}

const transactionOf = ({ transaction, signature, result }: Entry) => ({
  ret: [{ contractRet: result }],
  signature: [signature],
  ...transaction,
});

/** What a full node answers under "/wallet". */
function wallet(node: TronNode, name: string, question: Question) {
  const owner_address = toHex(question.owner_address ?? "");
  const contract_address = toHex(question.contract_address ?? "");

  const trigger = () => {
    // A contract call begins with the first four bytes of the Keccak hash of the function's
    // signature, followed by its arguments, which the caller has already encoded.
    const selector = Buffer.from(keccak_256(Buffer.from(question.function_selector ?? ""))).subarray(0, 4);
    const data = selector.toString("hex") + (question.parameter ?? "");
    const call = { type: "TriggerSmartContract" as const, value: { owner_address, contract_address, data } };
    return show(node.build(call, question.fee_limit), question.visible);
  };
  // What a call that changes nothing returns, by function signature. For a balance, the argument
  // is an address padded to 64 digits: dropping 24 leaves its 40, and the prefix 41 makes it a
  // Tron address again.
  const readings: Record<string, (token: Token) => string> = {
    "decimals()": ({ decimals }) => word(decimals),
    "symbol()": ({ symbol }) => textWords(symbol),
    "name()": ({ name: title }) => textWords(title),
    "balanceOf(address)": (one) => word(node.heldOf(`41${question.parameter?.slice(24)}`, one)),
    // The best-known token of the real chain answers "false", and transfers all the same.
    "transfer(address,uint256)": () => word(0),
  };
  // Undefined for an address that is not in the list, and both kinds of trigger then answer that
  // there is no such contract.
  const token = tokens.find(({ address }) => address === contract_address);
  const missing = { result: { code: "CONTRACT_VALIDATE_ERROR", message: inHex("Smart contract is not exist.") } };

  const answers: Record<string, () => object> = {
    createtransaction: () => {
      const to_address = toHex(question.to_address ?? "");
      const call = { type: "TransferContract" as const, value: { owner_address, to_address, amount: question.amount } };
      return show(node.build(call), question.visible);
    },
    triggersmartcontract: () => (token ? { result: { result: true }, transaction: trigger() } : missing),
    triggerconstantcontract: () => {
      const answer = token && readings[question.function_selector ?? ""]?.(token);
      if (!answer) return missing;
      const isTransfer = /^transfer/.test(question.function_selector ?? "");
      // The second word of a transfer's arguments is the amount. Other functions count as 0, which
      // can't exceed what is held, so they don't fail below.
      const units = BigInt(`0x${(isTransfer && question.parameter?.slice(64)) || "0"}`);
      // Too large an amount shows up only here, while the outer result stays true. Sending exactly
      // what is held passes: with 100 units, 100 succeeds and 101 fails.
      const ret = [units > node.heldOf(owner_address, token) ? { ret: "FAILED" } : {}];
      const energy_used = isTransfer ? node.energy : 500;
      const transaction = { ...trigger(), ret };
      return { result: { result: true }, energy_used, constant_result: [answer], transaction };
    },
    getaccountresource: () => {
      const address = toHex(question.address ?? "");
      return node.isKnown(address) ? node.resourcesOf(address) : {};
    },
    broadcasttransaction: () => {
      const { txID = "", signature: [signature = ""] = [] } = question;
      node.broadcast(txID, signature);
      return { result: true, txid: txID };
    },
    gettransactionbyid: () => {
      const entry = node.find(question.value ?? "");
      return entry ? transactionOf(entry) : {};
    },
    gettransactioninfobyid: () => {
      const entry = node.find(question.value ?? "");
      // An entry can be found by its id before the node tells its outcome. Until then this answer
      // is empty, just as for an unknown id.
      if (!entry || !node.isTold(entry)) return {};
      // For anything but a contract call this is false, and spreading false below leaves an empty
      // receipt.
      const receipt = entry.transaction.raw_data.contract[0].type === "TriggerSmartContract" && {
        result: entry.result,
      };
      return {
        id: question.value,
        fee: entry.fee,
        blockTimeStamp: entry.time,
        contractResult: [""],
        receipt: { ...receipt },
      };
    },
    getchainparameters: () => ({
      chainParameter: [
        { key: "getMaintenanceTimeInterval", value: 21_600_000 },
        { key: "getTransactionFee", value: 1000 },
        { key: "getEnergyFee", value: node.energyPrice },
        { key: "getAllowSameTokenName" },
      ],
    }),
    getnowblock: () => ({ blockID: "00", block_header: { raw_data: { timestamp: Date.now() } } }),
  };
  try {
    // A name that is not listed, such as "getaccount", gives undefined, from which the service
    // makes a 404.
    return answers[name]?.();
  } catch (error) {
    // Only the node's own refusals become answers. Any other error is a fault of the program and
    // goes on to the caller.
    if (!(error instanceof Refused)) throw error;
    // A refused broadcast has a form of its own, with a code and the message in hex. Other calls
    // get one line of plain text.
    if (name === "broadcasttransaction")
      return { code: error.code, txid: question.txID, message: inHex(error.message) };
    return { Error: `class org.tron.core.exception.ContractValidateException : ${error.message}` };
  }
}

/** Pages follow one another by the fingerprint that each of them carries. */
function pageOf<Row>(rows: Row[], query: URLSearchParams) {
  // The fingerprint is simply the index of the first row. Of 45 rows, 20 at a time, the pages
  // begin at 0, 20 and 40.
  const [start, limit] = [Number(query.get("fingerprint") ?? 0), Number(query.get("limit") ?? 20)];
  const data = rows.slice(start, start + limit);
  // The last page carries no fingerprint, which tells the client to stop. With exactly 40 rows the
  // second page is already the last, so no empty page follows.
  const next = start + limit < rows.length ? { fingerprint: String(start + limit) } : {};
  return { data, success: true, meta: { at: Date.now(), page_size: data.length, ...next } };
}

/** What contracts have paid stands among an account's transactions, in a form of its own. */
const describePayout = ({ id, txID, from, to, sun, time, isRejected }: Payout) => ({
  internal_tx_id: id,
  tx_id: txID,
  from_address: from,
  to_address: to,
  block_timestamp: time,
  data: { note: inHex("call"), rejected: isRejected, call_value: sun ? { _: sun } : {} },
});

/**
 * Fields that a contract lacks are undefined and match no address. Whoever receives tokens is
 * named only inside the call's data, so such a transfer counts here for its sender alone.
 */
const touches = ({ transaction }: Entry, address: string) => {
  const { owner_address, to_address, receiver_address } = transaction.raw_data.contract[0].parameter.value;
  return [owner_address, to_address, receiver_address].includes(address);
};

/** What the indexer beside the node answers about an account. */
function account(node: TronNode, address: string, what: string, query: URLSearchParams) {
  // Copied first, since reversing works in place and would turn the node's own list around.
  const newestFirst = [...node.entries].reverse();
  if (what === "transactions") {
    const own = newestFirst
      .filter((entry) => touches(entry, address))
      .map((entry) => {
        const { result: contractRet, fee, time } = entry;
        return {
          ...transactionOf(entry),
          ret: [{ contractRet, fee }],
          block_timestamp: time,
          net_fee: 0,
          energy_fee: 0,
        };
      });
    const paid = node.payouts.filter(({ to }) => to === address).map(describePayout);
    // Both lists need merging by time, as pages are cut by position afterwards.
    const rows = [...own, ...paid].sort((a, b) => b.block_timestamp - a.block_timestamp);
    return pageOf(rows, query);
  }
  if (what === "transactions/trc20") {
    // Without a contract in the query, transfers of all tokens are listed.
    const wanted = toHex(query.get("contract_address") ?? "");
    const rows = newestFirst.flatMap(({ transaction, time, moved }) =>
      moved && [moved.from, moved.to].includes(address) && (!wanted || moved.token.address === wanted)
        ? [
            {
              transaction_id: transaction.txID,
              token_info: { ...moved.token, address: toText(moved.token.address) },
              block_timestamp: time,
              from: toText(moved.from),
              to: toText(moved.to),
              type: "Transfer",
              value: moved.value.toString(),
            },
          ]
        : [],
    );
    return pageOf(rows, query);
  }
  // The indexer knows an account from its first coins on, whatever tokens it holds before.
  if (!node.isKnown(address)) return pageOf([], query);
  // A balance of 0n is falsy, so tokens that the account doesn't hold are left out.
  const trc20 = tokens
    .filter((token) => node.heldOf(address, token))
    .map((token) => ({ [toText(token.address)]: node.heldOf(address, token).toString() }));
  return pageOf([{ address, balance: Number(node.coinsOf(address)), trc20 }], query);
}

export const tron =
  (node: TronNode): Service =>
  async (request, path) => {
    if (request.headers.get("tron-pro-api-key") === "") return new Response("No API key", { status: 401 });
    const query = new URL(request.url).searchParams;
    // "v1/accounts/X/transactions/trc20" leaves X as the id and the last two parts in "what",
    // which are joined again below.
    const [api, name = "", id = "", ...what] = path.split("/");
    if (api === "wallet") {
      const question = request.method === "POST" ? await request.json() : Object.fromEntries(query);
      const answer = wallet(node, name, question);
      return answer ? Response.json(answer) : new Response("Not found", { status: 404 });
    }
    if (api !== "v1" || name !== "accounts") return new Response("Not found", { status: 404 });
    // Only a look at the account itself brings gifts, not one at its history. It comes before the
    // answer is put together, so that the answer can show them.
    if (!what.length && hasGifts(request)) node.welcome(toHex(id));
    return Response.json(account(node, toHex(id), what.join("/"), query));
  };

/** The explorer that describes tokens. */
export const tronTokens: Service = (request, path) => {
  const wanted = toHex(new URL(request.url).searchParams.get("contract") ?? "");
  if (path !== "api/token_trc20") return new Response("Not found", { status: 404 });
  const found = tokens.filter(({ address }) => address === wanted);
  return Response.json({ total: found.length, trc20_tokens: found });
};
