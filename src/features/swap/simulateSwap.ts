import { BigNumber } from "bignumber.js";
import type { Hex } from "viem";
import { approval } from "~/chains/evm/allowance";
import { loadTools } from "~/chains/evm/loadTools";
import { isAnswering } from "~/chains/evm/nodes/chooseNode";
import { isChainError } from "~/chains/evm/nodes/errors";
import { askSimulatingNode } from "~/chains/evm/nodes/simulatingNode";
import { REACHABLE_TIMEOUT } from "~/chains/evm/nodes/timeouts";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { toUnits } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { ShortCache } from "~/core/shortCache";
import { Refusal } from "~/payments/refusal";
import { askUpToDate } from "./laggingNode";
import { protectedNodeFor } from "./protectedNode";
import { spenderOf } from "./routeContracts";
import type { SwapOrder, SwapQuote } from "./types";

/**
 * Simulates the allowance and the swap together, since a market's transaction may do something else than promised.
 * Throws when more leaves the wallet than is paid, when less comes in than the shown minimum, or when another approval
 * would remain. False when the node cannot simulate.
 */
export async function simulateSwap(service: IAppWallet, order: SwapOrder): Promise<boolean> {
  const { chainId, wallet, route, from, to, amount, slippage, expiresAt } = order;
  const { simulate, COIN } = await loadTools();
  const called = route.rawQuote.to ?? "";
  const spender = spenderOf(route);
  const keyOf = (address: string) => (checkIsAddress(address) ? address.toLowerCase() : COIN);
  const [paid, bought] = [keyOf(from.address), keyOf(to.address)];
  const units = toUnits(amount, from.decimals);

  const isToken = paid !== COIN;
  const approvalOf = (value: bigint) => approval({ token: from.address, spender }, value);
  // Some tokens take a new allowance only after the old one is gone.
  const allowing = isToken ? [approvalOf(0n), approvalOf(units)] : [];
  const question = {
    steps: [...allowing, requestOf(order)],
    // Also checks the called contract: it may be a token itself, and some tokens emit no events.
    tokens: [paid, bought, called].filter((address) => address !== COIN),
    allowances: isToken && called.toLowerCase() !== spender.toLowerCase() ? [{ token: paid, spender: called }] : [],
  };
  const funds = { owner: wallet, token: isToken ? paid : undefined, amount: units };
  const protectedNode = protectedNodeFor(order);
  const simulated = await askSimulatingNode(service, chainId, protectedNode, (client) =>
    askUpToDate(client, funds, expiresAt, () => simulate(client, wallet, question)),
  ).catch(async (error) => {
    // Some nodes do not name the methods that they lack: they fall silent, or seem to be down.
    const isLacking = protectedNode && !isChainError(error) && (await isAnswering(protectedNode, REACHABLE_TIMEOUT));
    if (!isLacking) throw error;
  });
  if (!simulated) return false;

  const leastBought = new BigNumber(route.amountReturned).times(100 - slippage).div(100);
  const limits = new Map([
    [paid, -units],
    [bought, BigInt(leastBought.toFixed(0, BigNumber.ROUND_DOWN))],
  ]);
  for (const [what, least] of limits)
    if ((simulated.changes.get(what) ?? 0n) < least)
      throw new Refusal("The market gives less, or takes more, than it has said");
  for (const [what, change] of simulated.changes)
    if (!limits.has(what) && change < 0n) throw new Refusal("The market takes something else as well");
  const isOurs = (one: { token: string; spender: string }) =>
    one.token === paid && one.spender === spender.toLowerCase();
  if (!simulated.allowed.every(isOurs)) throw new Refusal("The market lets somebody else at the tokens");
  return true;
}

/** The transaction of a swap. When a token is paid, no coins are sent, whatever the market says. */
export function requestOf({ route, from }: { route: SwapQuote; from: { address: string } }): EvmRequest {
  const { to, data, value } = route.rawQuote;
  return { to, data: data as Hex, value: checkIsAddress(from.address) ? 0n : BigInt(value) };
}

const capabilities = new ShortCache<boolean>(10 * 60_000);

/** Whether swaps can be simulated on a chain. Throws when no node answers. */
export function canSimulate(service: IAppWallet, chainId: number, isProtected: boolean): Promise<boolean> {
  const protectedNode = protectedNodeFor({ chainId, isProtected });
  const { url } = protectedNode ?? service.providers[chainId] ?? {};
  return capabilities.get(`${chainId} ${url}`, async () => {
    const { simulate } = await loadTools();
    const nobody = "0x0000000000000000000000000000000000000000";
    const question = { steps: [{ to: nobody, value: 0n }], tokens: [], allowances: [] };
    const answer = await askSimulatingNode(service, chainId, protectedNode, (client) =>
      simulate(client, nobody, question),
    );
    return answer !== undefined;
  });
}
