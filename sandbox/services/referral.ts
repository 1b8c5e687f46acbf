/*
 * Runs a referral programme in memory. A code leads to its owner; a wallet that applies one
 * becomes a member with invitees, rewards and claims, and only then do the reward routes answer. A
 * claim is signed here and listed as pending until the contract on the chain says that its nonce
 * is used. Amounts are kept as decimal strings and summed as bigints, so no digit is lost.
 */
import { createHash } from "node:crypto";
import { encodeFunctionData, encodePacked, type Hex, keccak256, parseAbi, parseEther, toHex } from "viem";
import { privateKeyToAccount } from "viem/accounts";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import type { Chain } from "../chain";

interface Reward {
  id: number;
  type: string;
  reward: string;
  /**
   * In seconds, not milliseconds, like the other `created_at`.
   */
  created_at: number;
}
interface Claim {
  id: number;
  amount: string;
  nonce: number;
  signature: Hex;
  created_at: number;
}
/** A wallet that has applied somebody's code. */
interface Member {
  parent: string;
  invitees: { address: string; isValid: boolean }[];
  rewards: Reward[];
  claims: Claim[];
}

const operator = privateKeyToAccount(toHex(1n, { size: 32 }));
/**
 * Keys are compared exactly as they come. The gateway passes addresses in lower case, and the
 * owners in `codes` must have the same form for a parent to be found.
 */
const members = new Map<string, Member>();
const codes = new Map<string, string>();
/**
 * One counter serves rewards and claims, and the nonces draw on it too.
 */
let ids = 0;

/** Somebody who is always there, so that a person without friends can try it: the code "SANDY". */
const SANDY = "0x4800000000000000000000000000000000000005";
codes.set("SANDY", SANDY);

const hashOf = (text: string) => createHash("sha256").update(text).digest("hex");
const codeOf = (wallet: string) => [...codes].find(([, owner]) => owner === wallet)?.[0];
const now = () => Math.floor(Date.now() / 1000);

/** A reward with all of its 18 decimals, as a swap's share of a fee has them. */
const share = (seed: string) =>
  `0.${(BigInt(`0x${hashOf(seed).slice(0, 14)}`) + 10n ** 17n).toString().padStart(18, "0")}`;

/** A dozen made-up friends come along, or there would be nothing to see for weeks. */
function join(wallet: string, parent: string) {
  // Addresses are hashed from the wallet and the position, so a wallet gets the same friends each
  // time. Positions 3, 7 and 11 are not valid, which leaves nine.
  const invitees = Array.from({ length: 12 }, (_, at) => ({
    address: `0x${hashOf(`${wallet} ${at}`).slice(0, 40)}`,
    isValid: at % 4 !== 3,
  }));
  // A valid friend brings two rewards and any other just the swap: 9 × 2 + 3 = 21. Friends lie a
  // day apart, and the initial reward is a minute older than its swap, so it comes after it in the
  // history.
  const rewards = invitees.flatMap(({ address, isValid }, at): Reward[] => {
    const created_at = now() - at * 86_400;
    const swap = { id: ++ids, type: "SWAP", reward: share(address), created_at };
    return isValid ? [swap, { id: ++ids, type: "INITIAL_REWARD", reward: "1.5", created_at: created_at - 60 }] : [];
  });
  members.set(wallet, { parent, invitees, rewards, claims: [] });
  // The parent may own a code without being a member, as Sandy does at the start. Then there is no
  // list to add to, and the gift is skipped.
  const friend = members.get(parent);
  friend?.invitees.unshift({ address: wallet, isValid: true });
  friend?.rewards.unshift({ id: ++ids, type: "INITIAL_REWARD", reward: "1.5", created_at: now() });
}

const sum = (amounts: string[]) => amounts.reduce((total, amount) => total + parseEther(amount), 0n);
/**
 * The padding keeps the zeros after the point: 5n becomes "0.000000000000000005", which without it
 * would read as 0.5.
 */
const text = (units: bigint) => `${units / 10n ** 18n}.${String(units % 10n ** 18n).padStart(18, "0")}`;

/** Amounts travel as numbers with all their digits, which is more than a careless reader keeps. */
const answer = (body: object) =>
  new Response(JSON.stringify(body).replace(/"(amount|reward|current_reward|claimed_reward)":"([\d.]+)"/g, '"$1":$2'), {
    headers: { "Content-Type": "application/json" },
  });

function page<Row>(rows: Row[], query: URLSearchParams) {
  const [at, limit] = [Number(query.get("page") ?? 1), Number(query.get("limit") ?? 10)];
  return answer({
    pagination: { page: at, total_record: rows.length },
    page_data: rows.slice((at - 1) * limit, at * limit),
  });
}

/** Which of the claims the contract has paid, by its own word. */
async function settledOf(chain: Chain | undefined, claims: Claim[]) {
  const abi = parseAbi(["function used(uint256 nonce) view returns (bool)"]);
  const to = SANDBOX_CONTRACTS.REFERRAL_CLAIM_BSC;
  // One call for each claim, in the order of the claims, as the filter below pairs them by
  // position. Without a chain there are no answers, and no claim counts as settled.
  const answers = await chain?.ask(
    ...claims.map(({ nonce }): [string, object, string] => [
      "eth_call",
      { to, data: encodeFunctionData({ abi, functionName: "used", args: [BigInt(nonce)] }) },
      "latest",
    ]),
  );
  return claims.filter((_, at) => Number(answers?.[at]) === 1);
}

async function claim(wallet: Hex, { rewards, claims }: Member) {
  // Claims are subtracted whether paid or not, so a reward cannot be claimed twice while the first
  // claim is pending. A claim takes all that is left.
  const left = sum(rewards.map(({ reward }) => reward)) - sum(claims.map(({ amount }) => amount));
  const error = claims.length ? "claim amount exceeding available balance" : "reward balance too low";
  if (left <= 0n) return Response.json({ error }, { status: 400 });
  // The counter tells apart claims made in the same millisecond. The product stays below 2^53, so
  // the number is exact.
  const nonce = Date.now() * 1000 + (++ids % 1000);
  // Whoever checks the signature must pack the same three values in this order and with these
  // types. `raw` signs the 32 bytes of the hash, not its hex text.
  const ticket = keccak256(encodePacked(["address", "uint256", "uint256"], [wallet, left, BigInt(nonce)]));
  const signature = await operator.signMessage({ message: { raw: ticket } });
  const made = { id: ++ids, amount: text(left), nonce, signature, created_at: now() };
  claims.unshift(made);
  return answer(made);
}

function apply(wallet: string, code: string) {
  const parent = codes.get(code);
  if (!parent) return Response.json("not found code", { status: 400 });
  // Nobody can apply their own code, and the first parent is final.
  if (parent === wallet || members.has(wallet)) return Response.json({ error: "not allowed" }, { status: 400 });
  join(wallet, parent);
  return answer({});
}

/** The maker's referral service. `wallet` is whoever the request's token belongs to: nobody asks for somebody else. */
export async function referral(wallet: Hex, request: Request, path: string, chain?: Chain): Promise<Response> {
  const query = new URL(request.url).searchParams;
  const isPost = request.method === "POST";
  const member = members.get(wallet);
  if (path === "referral-code") {
    // A code is made once, from the first eight hex digits of the wallet's hash. Posting again
    // returns the same one.
    if (isPost && !codeOf(wallet)) codes.set(hashOf(wallet).slice(0, 8).toUpperCase(), wallet);
    const code = codeOf(wallet);
    return code ? answer({ code }) : new Response("no code yet", { status: 404 });
  }
  // A body that is not JSON becomes an empty object and ends as an unknown code, not as an
  // exception.
  if (path === "referral-node" && isPost) return apply(wallet, (await request.json().catch(() => ({}))).ref_code);
  // The two routes above must come first, since they serve wallets that are not members yet.
  if (!member) return new Response("no node yet", { status: 404 });

  const { parent, invitees, rewards, claims } = member;
  const completed = invitees.filter(({ isValid }) => isValid);
  if (path === "reward/claim" && isPost) return claim(wallet, member);
  // Only the first level is counted; the other two are fixed figures.
  if (path === "referral-node")
    return answer({ parent, max_level: 4, is_valid: true, invitees_count: [invitees.length, 7, 2] });
  if (path === "referral-node/invitee") return page(invitees, query);
  if (path === "reward/summary") return page(completed, query);
  // Copied first, because sort would reorder the member's own list.
  if (path === "reward/history")
    return page(
      [...rewards].sort((a, b) => b.created_at - a.created_at),
      query,
    );
  if (path === "volume") return answer({ volume: 48_250.75 });

  // Asked this late so that the routes above need not wait for the chain.
  const settled = await settledOf(chain, claims);
  if (path === "reward/claim")
    return page(
      claims.map((entry) => ({ ...entry, status: settled.includes(entry) ? "success" : "pending" })),
      query,
    );
  if (path !== "reward") return new Response("Not found", { status: 404 });
  const paid = sum(settled.map(({ amount }) => amount));
  // Only settled claims lower this figure. With rewards of 20 and a pending claim of 20 it still
  // says 20, though `claim` finds nothing left.
  const current_reward = text(sum(rewards.map(({ reward }) => reward)) - paid);
  return answer({ current_reward, claimed_reward: text(paid) });
}
