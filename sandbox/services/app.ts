import { sandboxDapp } from "~/platform/config/sandbox";
import { market } from "./market";

const lemonade = sandboxDapp("lemonade");

export const dapps = [
  {
    name: "Lemonade Stand",
    logo: `${lemonade}icon.svg`,
    description: "Try your wallet: connect, sign, pay",
    url: lemonade,
    category: "To try out",
  },
];

/** The maker's main backend. */
export function app(request: Request, path: string) {
  if (path.startsWith("watchmarket/v2/market/")) return market(request, path.replace("watchmarket/v2/market/", ""));
  if (path === "wallet-api/api/v1/app") return Response.json({ page_data: dapps });
  return new Response("Not found", { status: 404 });
}
