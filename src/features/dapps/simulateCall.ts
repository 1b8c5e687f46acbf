import { spendersFor } from "~/chains/catalogue/swapMarkets";
import { isSharedWith, SHARED_SPENDER } from "~/chains/evm/allowance";
import { loadTools } from "~/chains/evm/loadTools";
import { isRevert } from "~/chains/evm/nodes/errors";
import { askSimulatingNode } from "~/chains/evm/nodes/simulatingNode";
import { pendingTransactionsOf } from "~/chains/evm/sending/nonces";
import type { Approval, Trial } from "~/chains/evm/simulation";
import { amountOf, type Permission, type TokenPart } from "~/chains/evm/tokenCallData";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { attempt } from "~/platform/attempt";
import { VYNController } from "~/wallet/controller";
import { findDrawable, heldTokens } from "../contractCalls/drawableTokens";
import { symbolText } from "./amountText";
import { byWorth } from "./byWorth";
import type { DappCall } from "./errors";
import { type Facts, type Findings, MOST_TOKENS } from "./readRequest";
import { evmRequestOf } from "./transaction";

/**
 * Finds out what a dapp's transaction does to the account's money, beyond what its sheet reads from the call itself. Undefined
 * when there is nothing to add. `late`: the end of a simulation's time.
 */
export async function simulateCall(call: DappCall, facts: Facts, late: Promise<void>): Promise<Findings | undefined> {
  const service = VYNController.getWalletController();
  if (!service) return undefined;
  const request = evmRequestOf(call);
  // A contract can notice that it is only tried, and fail then.
  let isRefused = false;
  const refuse = () => {
    isRefused = true;
  };
  const answer = await Promise.race([attempt(() => simulateFor(service, facts, request, refuse)), late]);
  if (!answer) return findExposed(service, facts, request, isRefused);
  const [trial, exact] = answer;
  return tellNews((await Promise.race([exact, late])) ?? trial, facts, request);
}

/** What can be said without a simulation. */
async function findExposed(service: IAppWallet, { account, chainId }: Facts, { to }: EvmRequest, isRefused: boolean) {
  const spenders = to ? spendersFor(to) : [];
  const drawable = to ? await findDrawable(service, chainId, account, [...spenders, SHARED_SPENDER]) : [];
  const names = drawable.map(async ({ token, symbol, spender, standing }) => {
    const allowance = { chainId, owner: account, token, spender: to ?? "" };
    const isOpen = standing && (spenders.includes(spender) || (await attempt(() => isSharedWith(service, allowance))));
    return isOpen ? symbolText(symbol) : "";
  });
  const exposed = [...new Set(await Promise.all(names))].filter(Boolean);
  const nothing = { losses: [], approvals: [] };
  if (exposed.length) return { ...nothing, isPartial: false, exposed };
  return isRefused ? { ...nothing, isPartial: true } : undefined;
}

/** What the call does. The second one, which follows, is exact about approvals; a page can make so many that it fails. */
async function simulateFor(
  service: IAppWallet,
  { account, chainId }: Facts,
  request: EvmRequest,
  onRefusal: () => void,
) {
  const { to, data = "" } = request;
  const { simulate } = await loadTools();
  const question = {
    earlier: await sentBefore(service, chainId),
    steps: [request],
    // Some tokens report nothing. The called contract may be one, too.
    tokens: [...heldTokens(chainId), ...(to ? [to] : [])],
    allowances: to ? addressesIn(data).map((spender) => ({ token: to, spender })) : [],
  };
  return askSimulatingNode(service, chainId, null, async (client) => {
    // A node that is behind does not know the newest approvals, and lets fail what will succeed. Then others are asked.
    const trial = await simulate(client, account, question).catch((error) => {
      if (!isRevert(error)) throw error;
      onRefusal();
    });
    if (!trial) return undefined;
    const { allowed } = trial;
    // Only the allowances from before tell which of the reported ones are new.
    const allowances = allowed.slice(0, MOST_TOKENS);
    const exact = attempt(async () =>
      allowances.length ? simulate(client, account, { ...question, allowances }) : trial,
    );
    return [trial, exact] as const;
  });
}

/** An approval that is on its way may be all that a call waits for: without it, that would seem to take nothing. */
async function sentBefore({ walletWithProvider }: IAppWallet, chainId: number): Promise<EvmRequest[]> {
  const { [chainId]: signer } = walletWithProvider;
  if (!signer) return [];
  // What the user has just agreed to is being signed, and has no note yet.
  const pending = await signer.inTurn(() => pendingTransactionsOf(signer.address));
  const { decodeSigned } = await loadTools();
  const own = pending.filter((note) => note.chainId === chainId).sort((one, other) => one.nonce - other.nonce);
  return own.map(({ raw }) => {
    const { to, value, data } = decodeSigned(raw);
    return { to: to ?? undefined, value, data };
  });
}

const MOST_ADDRESSES = 20;

/** The addresses in a call, and in the calls that it contains: each of those begins with four bytes of its own. */
const addressesIn = (data: string) =>
  [10, 18, 26]
    .flatMap((start) => data.slice(start).match(/.{64}/g) ?? [])
    .flatMap((word) => (/^0{24}(?!0{8})/.test(word) ? `0x${word.slice(24)}` : []))
    .slice(0, MOST_ADDRESSES);

const same = (one = "", other = "") => one.toLowerCase() === other.toLowerCase();

/** Leaves out what the sheet reads from the call itself. A page's own contract can report as many tokens as it likes. */
function tellNews(trial: Trial, facts: Facts, request: EvmRequest): Findings | undefined {
  const [losses, approvals] = [findLosses(trial, facts, request), findApprovals(trial, facts)];
  if (!losses.length && !approvals.length) return undefined;
  return {
    losses: byWorth(losses, facts.chainId).slice(0, MOST_TOKENS),
    approvals: byWorth(approvals, facts.chainId).slice(0, MOST_TOKENS),
    isPartial: losses.length > MOST_TOKENS || approvals.length > MOST_TOKENS,
  };
}

function findLosses({ changes, taken }: Trial, { account, transfers }: Facts, { value = 0n }: EvmRequest) {
  const own = transfers.filter(({ owner = account }) => same(owner, account));
  const shown = (token?: string, id?: string) => {
    if (!token) return value;
    const parts = own.filter((part) => same(part.token, token) && (!id || (part.id ?? part.idOrAmount) === id));
    return parts.reduce((sum, { amount, idOrAmount }) => sum + (id && idOrAmount ? 1n : BigInt(amount)), 0n);
  };

  const gone = new Map(taken);
  // Its NFTs are listed one by one.
  const isCollection = (key: string) => [...taken.keys()].some((other) => other.startsWith(`${key} `));
  for (const [key, change] of changes)
    if (-change > (gone.get(key) ?? 0n) && !isCollection(key)) gone.set(key, -change);
  return [...gone].flatMap(([key, amount]): TokenPart[] => {
    const [token, id] = key.startsWith("0x") ? key.split(" ") : [];
    const more = amount - shown(token, id);
    return more > 0n ? [{ token, id, amount: String(more) }] : [];
  });
}

function findApprovals({ allowed }: Trial, { permissions }: Facts): Permission[] {
  const isShown = ({ token, spender }: Approval) =>
    permissions.some((one) => same(one.token, token) && same(one.spender, spender) && one.amount !== "0");
  return allowed
    .filter((one) => !isShown(one))
    .map(({ token, spender, amount, id }) => ({ token, spender, amount: amountOf(amount), id: id?.toString() }));
}
