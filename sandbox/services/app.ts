/*
 * Hands a request to the part that answers for its path, or answers itself with the list of dapps.
 * Prefixes are cut off first, so those parts see only the rest.
 */
import { sandboxDapp } from "~/platform/config/sandbox";
import type { Chain } from "../chain";
import { airdrop } from "./airdrop";
import { market } from "./market";

const lemonade = sandboxDapp("lemonade");
const game = sandboxDapp("game");

/**
 * The address is joined to `icon.svg` as it is, so it has to end in a slash.
 */
export const dapps = [
  {
    name: "Lemonade Stand",
    logo: `${lemonade}icon.svg`,
    description: "Try your wallet: connect, sign, pay",
    url: lemonade,
    category: "To try out",
  },
  {
    name: "Up or Down",
    logo: `${game}icon.svg`,
    description: "Let your wallet's bot bet on a price",
    url: game,
    category: "To try out",
  },
];

/** The maker's main backend. `payer`: the chain on which it gives something away. */
export function app(request: Request, path: string, payer?: Chain) {
  // Without a payer a code can still be looked up, but a claim is refused.
  if (path.startsWith("airdrop/public/")) return airdrop(request, path.replace("airdrop/public/", ""), payer);
  if (path.startsWith("watchmarket/v2/market/")) return market(request, path.replace("watchmarket/v2/market/", ""));
  if (path === "wallet-api/api/v1/app") return Response.json({ page_data: dapps });
  return new Response("Not found", { status: 404 });
}
