/*
 * Plays a shop that sells coins, from the order form to the payout. The page under "buy" posts an
 * order to "sale", which stores it under a new id; whoever asks for that transaction later gets a
 * status worked out from its age. The first request that finds it completed also has the coins
 * paid out on the chain. No timer runs, so a purchase that nobody asks about is not paid out.
 */
import { type Hex, isAddress } from "viem";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { SPA_urlChangeListener } from "~/features/browser/urlListener";
import type { Chain } from "../chain";
import { frameChannel } from "../pages/channel";
import type { Service } from "../server";

interface Sale {
  code: string;
  amount: number;
  wallet: Hex;
  begun: number;
  /**
   * Set with the first completed answer, so that asking again does not pay again.
   */
  isPaidOut?: boolean;
}

const sales = new Map<string, Sale>();

/** A purchase waits for its payment, then for the coins, and is over within a few seconds. */
const statusOf = ({ begun }: Sale) => {
  // Nothing advances a sale but the clock: at 1500 ms it waits for payment, at 3000 it is pending,
  // and from 4000 it is completed.
  const age = Date.now() - begun;
  if (age < 2000) return "waitingPayment";
  return age < 4000 ? "pending" : "completed";
};

/**
 * `code` goes into the markup as it stands, so the caller has to strip it first. The form posts to
 * the relative address "sale", which therefore must stay beside "buy". After an order the id is
 * put into the page's address without a reload.
 */
const page = (code: string) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>Buy ${code.toUpperCase()}</title>
  <script>${frameChannel}\n${SPA_urlChangeListener}</script>
  <style>
    body { margin: 24px; font: 16px/1.5 system-ui, sans-serif; color: #242424 }
    label { display: block; margin: 16px 0 4px }
    input, button { box-sizing: border-box; width: 100%; padding: 12px; font: inherit; border: 1px solid #bbb; border-radius: 12px }
    button { margin-top: 24px; border: 0; background: #3f2bd6; color: #fff; font-weight: 600 }
  </style>
  <h1>Buy ${code.toUpperCase()}</h1>
  <p>This shop belongs to the sandbox: nobody is charged, and the coins are worth nothing.</p>
  <form>
    <label for="amount">How much</label><input id="amount" inputmode="decimal" value="1">
    <label for="wallet">To which wallet</label><input id="wallet" placeholder="0x…">
    <button>Pay</button>
  </form>
  <p id="state" role="status"></p>
  <script>
    document.forms[0].onsubmit = async (event) => {
      event.preventDefault();
      const order = { code: ${JSON.stringify(code)}, amount: Number(amount.value), wallet: wallet.value.trim() };
      const answer = await fetch("sale", { method: "POST", body: JSON.stringify(order) });
      if (!answer.ok) { state.textContent = "This is no wallet, or no amount."; return; }
      const { id } = await answer.json();
      state.textContent = "Thank you! Your coins are on their way.";
      history.pushState({}, "", "?transactionId=" + id);
    };
  </script>
</html>`;

/** The vendor that sells coins for a card: its shop, what it sells, and how each purchase stands. */
export const onramp =
  (chains: Map<string, Chain>): Service =>
  async (request, path) => {
    const query = new URL(request.url).searchParams;
    if (path === "buy") {
      // Only letters, digits and underscores are left. `||` rather than `??` makes a code that is
      // empty after this fall back to "eth" as well.
      const code = query.get("currencyCode")?.toLowerCase().replace(/\W/g, "") || "eth";
      return new Response(page(code), { headers: { "Content-Type": "text/html; charset=utf-8" } });
    }
    if (path === "sale" && request.method === "POST") {
      const { code, amount, wallet } = await request.json();
      // The range is written as a negation so that a missing amount or NaN, for which both
      // comparisons are false, is refused too.
      if (!isAddress(wallet) || !(amount > 0 && amount <= 100)) return new Response("Refused", { status: 400 });
      const id = crypto.randomUUID();
      sales.set(id, { code, amount, wallet, begun: Date.now() });
      return Response.json({ id });
    }
    // The key is asked for only after the shop's own two routes, because the page sends its order
    // without one.
    if (!query.get("apiKey")) return new Response("No key", { status: 401 });
    if (path === "v3/currencies")
      return Response.json([
        ...["eth", "bnb", "matic", "sol", "usdt"].map((code) => ({ type: "crypto", code })),
        ...["usd", "eur", "vnd"].map((code) => ({ type: "fiat", code })),
      ]);

    // Whatever is left of the path is taken for an id, so an unknown route ends in the same 404 as
    // an unknown purchase.
    const sale = sales.get(path.replace("v1/transactions/", ""));
    if (!sale) return new Response("Unknown purchase", { status: 404 });
    const status = statusOf(sale);
    if (status === "completed" && !sale.isPaidOut) {
      // Marked before the await: a second request that comes in during the payout must already
      // find it set.
      sale.isPaidOut = true;
      // Chains are matched by the symbol of their own coin, in lower case as the code is. If
      // several share a symbol, the first in the map pays.
      const ofCoin = ([id]: [string, Chain]) =>
        NATIVE_CURRENCY_BY_CHAIN_ID[Number(id)]?.symbol.toLowerCase() === sale.code;
      await [...chains].find(ofCoin)?.[1].sell(sale.wallet, sale.amount);
    }
    const [currency, baseCurrency] = [{ code: sale.code }, { code: "usd", name: "US Dollar" }];
    return Response.json({
      status,
      currency,
      baseCurrency,
      walletAddress: sale.wallet,
      quoteCurrencyAmount: sale.amount,
    });
  };
