/*
 * Answers two questions of a block explorer from the transfers of a simulated Substrate chain: an
 * account's transfers, page by page, and a single extrinsic by its hash. Each request needs a key
 * and a JSON body, lets the chain catch up, and then reads its transfers in reverse. `describe`
 * gives both answers the same form.
 */
import { AccountId } from "@polkadot-api/substrate-bindings";
import { substrateAccount } from "~/core/substrateAddress";
import type { Service } from "../server";
import type { SubstrateChain, Transfer } from "../substrate/chain";
import { fromHex, toHex } from "../substrate/transactions";

/**
 * Refusals through this helper also travel with HTTP status 200, so callers must look at `code`,
 * where 0 means success.
 */
const answer = (data: unknown, code = 0, message = "Success") =>
  Response.json({ code, message, generated_at: Math.floor(Date.now() / 1000), data });

/** The explorer of a Substrate chain. It lists what stands in blocks. */
export const subscan =
  (open: () => SubstrateChain): Service =>
  async (request, path) => {
    if (!request.headers.get("x-api-key")) return answer(null, 20003, "API key required");
    const { page = 0, row = 10, address = "", hash } = await request.json();
    const chain = open();
    // Has to run before the transfers are read below, or the answer would lag behind the chain.
    chain.catchUp();
    const { tokenDecimals, ss58Format, tokenSymbol } = chain.properties;
    const nameOf = (account: string) => AccountId(ss58Format).dec(fromHex(account));
    const describe = (transfer: Transfer) => ({
      from: nameOf(transfer.from),
      to: nameOf(transfer.to),
      // Whole coins here, base units there.
      amount: String(Number(transfer.amount) / 10 ** tokenDecimals),
      fee: String(transfer.fee),
      hash: transfer.hash,
      success: transfer.isSuccess,
      block_num: transfer.height,
      asset_symbol: transfer.asset?.symbol ?? tokenSymbol,
      asset_unique_id: transfer.asset?.id ?? tokenSymbol,
      block_timestamp: Math.floor(transfer.time / 1000),
    });
    // Makes a copy, so the chain's own list keeps its order.
    const transfers = chain.transfers.toReversed();

    if (path === "api/v2/scan/transfers") {
      if (row > 100) return answer(null, 10001, "Invalid Params");
      const account = toHex(substrateAccount(address) ?? new Uint8Array());
      const own = transfers.filter(({ from, to }) => from === account || to === account);
      // Pages count from 0: page 1 with 10 rows shows indexes 10 to 19, while `count` tells the
      // number on all pages.
      const shown = own.slice(page * row, (page + 1) * row).map(describe);
      return answer({ count: own.length, transfers: shown.length ? shown : null });
    }
    if (path === "api/scan/extrinsic") {
      const found = transfers.find((transfer) => transfer.hash === hash);
      return answer(found ? { ...describe(found), extrinsic_hash: hash, finalized: true } : null);
    }
    return new Response("Not found", { status: 404 });
  };
