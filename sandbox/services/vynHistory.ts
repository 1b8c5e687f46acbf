import { AccountId } from "@polkadot-api/substrate-bindings";
import type { SubstrateChain } from "../substrate/chain";
import { fromHex } from "../substrate/transactions";
import { journeyOf } from "../weather";

/**
 * What a logged-in wallet has sent and received on the VYN chain. The maker knows which account there is whose; here it is
 * the one that the same device has last looked at.
 */
export function vynHistory(open: () => SubstrateChain, request: Request) {
  const query = new URL(request.url).searchParams;
  const [page, size] = [Number(query.get("page") ?? 1), Number(query.get("size") ?? 10)];
  const chain = open();
  chain.catchUp();
  const account = chain.visitors.get(journeyOf(request));
  const own = chain.transfers.filter(({ from, to, isSuccess }) => isSuccess && [from, to].includes(account ?? ""));
  if (query.get("sort_fields") === "-createdAt.blockTime") own.reverse();
  const encode = (key: string) => AccountId(chain.properties.ss58Format).dec(fromHex(key));
  const data = own.slice((page - 1) * size, page * size).map(({ hash, from, to, amount, time }) => ({
    extrinsicHash: hash,
    from: encode(from),
    to: encode(to),
    balance: String(amount),
    createdAt: { blockTime: time },
  }));
  return Response.json({ data, total: own.length });
}
