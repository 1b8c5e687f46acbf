import { market } from "./market";

const dapps = [
  {
    name: "Sand Exchange",
    logo: "",
    description: "Trade the sandbox's tokens",
    url: "https://exchange.tazmi.example/",
    category: "Exchanges",
  },
  {
    name: "Sand Gallery",
    logo: "",
    description: "Pictures that belong to somebody",
    url: "https://gallery.tazmi.example/",
    category: "Collectibles",
  },
];

/** The maker's main backend. */
export function app(request: Request, path: string) {
  if (path.startsWith("watchmarket/v2/market/")) return market(request, path.replace("watchmarket/v2/market/", ""));
  if (path === "wallet-api/api/v1/app") return Response.json({ page_data: dapps });
  return new Response("Not found", { status: 404 });
}
