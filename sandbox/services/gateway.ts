import { randomUUID } from "node:crypto";
import { type Hex, isAddress, recoverMessageAddress } from "viem";
import type { Chain } from "../chain";
import type { SubstrateChain } from "../substrate/chain";
import { newsFor } from "./news";
import { referral } from "./referral";
import { vynHistory } from "./vynHistory";

const FIVE_MINUTES = 300_000;
const REFERRAL = "referral/api/v1/3/";

/** What was sent to be signed, and who may sign it once. */
const challenges = new Map<string, { wallet: string; until: number }>();
/** Wallets by the access token that they were given. */
const logins = new Map<string, string>();
/** Push tokens of the devices that hear about a wallet. */
const devices = new Map<string, Set<string>>();

export const devicesOf = (wallet: string) => [...(devices.get(wallet.toLowerCase()) ?? [])];

const refuse = (error: string, status = 400) => Response.json({ error }, { status });

/** Whether this wallet, and nobody else, signed what it was sent. Either way that cannot be signed again. */
async function isProven({ wallet = "", nonce = "", signature = "" }: Record<string, string>) {
  const challenge = challenges.get(nonce);
  challenges.delete(nonce);
  if (challenge?.wallet !== wallet.toLowerCase() || Date.now() > challenge.until) return false;
  const signer = await recoverMessageAddress({ message: nonce, signature: signature as `0x${string}` }).catch(() => "");
  return signer.toLowerCase() === challenge.wallet;
}

/**
 * The maker's gateway: it knows each wallet by what its key has signed. `vyn`: the chain whose history it tells. `payer`: the
 * one on which rewards are claimed.
 */
export async function gateway(request: Request, path: string, vyn?: () => SubstrateChain, payer?: Chain) {
  const query = new URL(request.url).searchParams;

  if (path === "auth-service/api/v1/oauth2/authorize/challenge") {
    const wallet = query.get("wallet") ?? "";
    if (!isAddress(wallet)) return refuse("no wallet");
    const nonce = randomUUID();
    challenges.set(nonce, { wallet: wallet.toLowerCase(), until: Date.now() + FIVE_MINUTES });
    return Response.json({ nonce });
  }

  if (path === "auth-service/api/v1/oauth2/token" && request.method === "POST") {
    const proof: Record<string, string> = await request.json();
    const isAsked = proof.algorithm === "ecdsa" && proof.grant_type === "web3_sign" && proof.client_id;
    if (!isAsked) return refuse("unsupported grant");
    if (!(await isProven(proof))) return refuse("invalid signature", 403);
    const token = randomUUID();
    logins.set(token, proof.wallet?.toLowerCase() ?? "");
    return Response.json({ access_token: token });
  }

  const wallet = logins.get(request.headers.get("authorization")?.replace("Bearer ", "") ?? "");
  if (!wallet) return refuse("log in first", 403);

  if (path === "wallet-api/api/v1/device") {
    const bound = devices.get(wallet) ?? new Set();
    devices.set(wallet, bound);
    if (request.method === "POST") bound.add((await request.json()).fcm_token);
    if (request.method === "DELETE") bound.delete(query.get("fcm_token") ?? "");
    return Response.json({});
  }
  if (path.startsWith(REFERRAL)) return referral(wallet as Hex, request, path.slice(REFERRAL.length), payer);
  if (path === "r7q/notification/list") return newsFor(wallet, query);
  if (path === "platform-gateway/api/v1/dashboard/vyc20" && vyn) return vynHistory(vyn, request);
  return new Response("Not found", { status: 404 });
}
