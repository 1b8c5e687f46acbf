import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";

const known = new Set(SMART_CONTRACTS_MAINET.map(({ address }) => address.toLowerCase()));

/** The public list of coins: it knows what the app knows, and nothing that somebody has made up. */
export function coins(request: Request, path: string) {
  const query = new URL(request.url).searchParams;
  if (path.startsWith("site/"))
    return new Response(`<h1>${encodeURI(path)}</h1>`, { headers: { "Content-Type": "text/html" } });
  if (path !== "v2/cryptocurrency/info") return new Response("Not found", { status: 404 });
  if (!query.get("CMC_PRO_API_KEY")) return new Response("No key", { status: 401 });
  if (!known.has(query.get("address")?.toLowerCase() ?? ""))
    return Response.json({ status: { error_code: 400 } }, { status: 400 });
  return Response.json({ status: { error_code: 0 }, data: {} });
}
