/*
 * Turns a ledger's entries into answers. A request first cuts them down to the blocks reached by
 * now, and balances, unspent outputs, histories and single transactions are all worked out from
 * that one list, so they agree with each other. Submitting hands the raw bytes to the ledger
 * instead.
 */
import { height, type Ledger, Refused, RULES, slot, sumOf, unspentIn } from "../cardano";
import type { Service } from "../server";
import { hasGifts } from "../weather";

const refuse = (status_code: number, error: string, message: string) =>
  Response.json({ status_code, error, message }, { status: status_code });

const missing = () => refuse(404, "Not Found", "The requested component has not been found.");

/**
 * Pages count from 1: `count=20&page=2` slices from 20 to 40, which gives the 21st to the 40th
 * row. `desc` reverses a copy before the cut, so page 1 then holds the last rows and the caller's
 * array keeps its order.
 */
function pageOf<Row>(rows: Row[], query: URLSearchParams) {
  const [count, page] = [Number(query.get("count") ?? 100), Number(query.get("page") ?? 1)];
  const ordered = query.get("order") === "desc" ? [...rows].reverse() : rows;
  return Response.json(ordered.slice((page - 1) * count, page * count));
}

/** The REST interface of Cardano's ledger. It tells what stands in blocks, and nothing of what waits for one. */
export const cardano =
  (ledger: Ledger): Service =>
  async (request, path) => {
    if (!request.headers.get("project_id")) return refuse(403, "Forbidden", "Missing project token.");
    const query = new URL(request.url).searchParams;
    const [what = "", name = "", more = ""] = path.split("/");
    // This comes before the entries are read, so an entry that the welcome adds at a height
    // already reached shows in this same answer.
    if (what === "addresses" && hasGifts(request)) ledger.welcome(name);
    const entries = ledger.entries.filter((entry) => entry.height <= height());

    if (path === "tx/submit" && request.method === "POST") {
      if (request.headers.get("content-type") !== "application/cbor") return refuse(415, "Unsupported", "No CBOR");
      try {
        return Response.json(ledger.submit(new Uint8Array(await request.arrayBuffer())));
      } catch (error) {
        // Only the ledger's own refusal becomes a 400; any other error is thrown on to the caller.
        if (!(error instanceof Refused)) throw error;
        return refuse(400, "Bad Request", `transaction submit error ApplyTxError [${error.message}]`);
      }
    }
    if (path === "blocks/latest") return Response.json({ height: height(), slot: slot(), epoch: RULES.epoch });
    if (path === "epochs/latest/parameters") return Response.json(RULES);

    if (what === "addresses") {
      if (!ledger.isKnown(name)) return missing();
      const unspent = unspentIn(entries).filter(({ address }) => address === name);
      if (!more) return Response.json({ address: name, amount: sumOf(unspent), type: "shelley", script: false });
      if (more === "utxos") return pageOf(unspent, query);
      // A transaction is listed once, even where the address stands among both its inputs and its
      // outputs, as with change.
      const own = entries.filter(({ inputs, outputs }) => [...inputs, ...outputs].some((one) => one.address === name));
      const rows = own.map((entry) => ({ tx_hash: entry.hash, block_height: entry.height, block_time: entry.time }));
      if (more === "transactions") return pageOf(rows, query);
    }

    // An address path with an unknown ending gets here too and ends as a 404, because `what` is
    // not `txs`.
    const entry = entries.find(({ hash }) => what === "txs" && hash === name);
    if (!entry) return missing();
    const { hash, inputs, outputs, size } = entry;
    if (more === "utxos") return Response.json({ hash, inputs, outputs });
    const fees = entry.fee.toString();
    return Response.json({ hash, block_height: entry.height, block_time: entry.time, fees, size });
  };
