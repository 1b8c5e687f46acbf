/*
 * Answers whether a device may still redeem the promotional code, and on a POST to `airdrop` also
 * has the chain pay the wallet. Both go through the same check against a set of devices that is
 * kept in memory only.
 */
import { type Hex, isAddress, parseEther } from "viem";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import type { Chain } from "../chain";

/** Good once for each device. */
const CODE = "SUMMER";
const redeemed = new Set<string>();

const refuse = (error: string) => Response.json({ error }, { status: 400 });

/** Pays for promotional codes, on BNB Smart Chain. */
export async function airdrop(request: Request, path: string, chain?: Chain): Promise<Response> {
  const isClaim = request.method === "POST" && path === "airdrop";
  if (!isClaim && path !== "code") return new Response("Not found", { status: 404 });
  const query = Object.fromEntries(new URL(request.url).searchParams);
  const {
    code,
    imei = "",
    bep20_address: wallet = "",
  }: Record<string, string> = isClaim ? await request.json() : query;
  if (code !== CODE || !imei || redeemed.has(imei)) return refuse("invalid code");
  if (!isClaim) return Response.json({});
  if (!isAddress(wallet) || !chain) return refuse("no wallet");
  // No await stands between the check above and this line, so two claims at once from one device
  // cannot both be paid.
  redeemed.add(imei);
  const token = SANDBOX_CONTRACTS.VYN_TOKEN_BSC as Hex;
  await chain.grant(wallet, token, parseEther("25"));
  await chain.sell(wallet, 1);
  return Response.json({ airdrop_detail: { amount: 25, token, native_amount: 1 } });
}
