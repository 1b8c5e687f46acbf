import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { nativeCoinId } from "~/chains/catalogue/priceIds";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { ChainId } from "~/core/chainIds";
import { dollars } from "../prices";
import { allTokens } from "../tokens";

interface Asset {
  /** The contract, or nothing for a chain's own coin. */
  address: string;
  /** SLIP-44 number. */
  coin: number;
  /** Of a coin. Chains that share a coin number are told apart by this. */
  chainId?: number;
  symbol: string;
  name: string;
  logo?: string;
}

/** How much of each currency a dollar buys. */
const rates: Record<string, number> = {
  USD: 1,
  AUD: 1.52,
  EUR: 0.92,
  GBP: 0.79,
  RUB: 92.5,
  VND: 25_400,
  BTC: 1 / 64_000,
  ETH: 1 / 3200,
};

/** Base shares Optimism's number: its tokens go by the chain's own id. */
const coinOf = (id: number) =>
  id === ChainId.BASE ? id : Number(CHAINS_SUPPORT_MAINET.find(({ chainId }) => chainId === id)?.token_type);

const assets: Asset[] = [
  ...CHAINS_SUPPORT_MAINET.map((chain) => ({
    address: "",
    coin: Number(/^c(\d+)$/.exec(nativeCoinId(chain))?.[1]),
    chainId: chain.chainId,
    symbol: chain.symbol,
    name: chain.name,
  })),
  ...SMART_CONTRACTS_MAINET.map(({ address, chainId, symbol, name, logo }) => ({
    address,
    symbol,
    name,
    logo,
    coin: coinOf(chainId),
  })),
];

/** Search does not offer these, as no list of the app has them at first. */
const others = allTokens.map(({ address, symbol, name }): Asset => ({ address, symbol, name, coin: 0 }));

/** "c60" is a coin, "c60_t0x…" a token. A token is found by its contract alone, whatever chain number stands before it. */
function find(id: string) {
  const [coin = "", address = ""] = id.toLowerCase().split("_t");
  const all = [...assets, ...others];
  if (address) return all.find((asset) => asset.address.toLowerCase() === address);
  const coins = all.filter((asset) => !asset.address);
  return coins.find((asset) => `c${asset.coin}` === coin) ?? coins.find(({ chainId }) => `c${chainId}` === coin);
}

/** Prices stand still, so that a figure on the screen can be checked. */
function price(asset: Asset | undefined, currency: string | null) {
  const value = dollars[asset?.symbol.toUpperCase() ?? ""];
  const rate = rates[currency?.toUpperCase() ?? ""];
  return value && rate && value * rate;
}

/** Since yesterday, in percent. */
const changeOf = (id: string) => (id.length % 7) - 2.5;

/** From yesterday's price to today's over three low hills, so that the lowest price is one of the two. */
function curve(price: number, change: number, count: number) {
  const before = price / (1 + change / 100);
  return Array.from({ length: count }, (_, point) => {
    const way = point / Math.max(1, count - 1);
    const hill = 0.002 * price * (1 - Math.cos(6 * Math.PI * way));
    return { price: before + (price - before) * way + hill };
  });
}

export async function market(request: Request, path: string) {
  const query = new URL(request.url).searchParams;
  const [what, id = ""] = path.split("/");

  if (what === "tickers" && request.method === "POST") {
    const { currency, assets: ids }: { currency: string; assets: string[] } = await request.json();
    const tickers = ids.flatMap((wanted) => {
      const value = price(find(wanted), currency);
      return value ? [{ id: wanted, price: value, change_24h: changeOf(wanted) }] : [];
    });
    return Response.json({ currency, tickers });
  }

  if (what === "info" && !id) {
    const text = query.get("query")?.toLowerCase() ?? "";
    const found = assets.filter(({ symbol, name }) => `${symbol} ${name}`.toLowerCase().includes(text));
    const [page, size] = [Number(query.get("page") ?? 1), Number(query.get("size") ?? 10)];
    const rows = found.slice((page - 1) * size, page * size);
    return Response.json({ data: rows.map(({ address, chainId: _, ...row }) => ({ ...row, token_id: address })) });
  }

  const asset = find(decodeURIComponent(id));
  const value = price(asset, query.get("currency"));
  if (!asset || !value) return new Response("Unknown asset", { status: 404 });

  if (what === "info") {
    const supply = 120_000_000;
    return Response.json({
      info: {
        name: asset.name,
        description: `${asset.name} as the sandbox knows it.`,
        website: [`https://${asset.symbol.toLowerCase()}.example/`],
        explorer: [],
      },
      market_cap: value * supply,
      volume_24: value * 1_000_000,
      circulating_supply: supply,
      total_supply: supply,
    });
  }
  if (what === "charts") {
    const count = Number(query.get("max_items") ?? 30);
    return Response.json({ prices: curve(value, changeOf(decodeURIComponent(id)), count) });
  }
  return new Response("Not found", { status: 404 });
}
