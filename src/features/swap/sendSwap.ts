import { BigNumber } from "bignumber.js";
import type { Hex } from "viem";
import { type Agreement, agreementFor } from "~/chains/evm/agreement";
import { type Allowance, allowanceAt, readAllowance, UNLIMITED } from "~/chains/evm/allowance";
import { loadTools } from "~/chains/evm/loadTools";
import type { EvmProvider } from "~/chains/evm/provider";
import type { EvmRequest, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { calculateEtherGasMargin, formatBigNumber, toUnits } from "~/core/amounts";
import { answerWithin, sleeper } from "~/core/async";
import { checkIsAddress } from "~/core/evmAddress";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { withinFee } from "~/features/fees/withinFee";
import { attempt } from "~/platform/attempt";
import type { Note } from "~/wallet/journal";
import { approve, spenderOf } from "./allowance";
import { ChainPreventMEV, MapChainIdToNameChain } from "./networks";
import { protectedNode } from "./protectedNode";
import type { SwapQuote } from "./types";

/** A swap as the confirm sheet shows it, from the moment that the sheet opens. Nothing changes in it afterwards. */
export interface SwapOrder {
  chainId: number;
  /** The account that pays and receives. */
  wallet: string;
  route: SwapQuote;
  from: TokenListToken;
  to: TokenListToken;
  /** What is paid, in whole tokens. */
  amount: string;
  /** In percent. */
  slippage: number;
  /** In minutes: a swap that could not leave by then does not leave any more. */
  expiry: number;
  /** Whether nobody may see it before it is in a block, where the chain has a node for that. */
  mev: boolean;
}

/**
 * Sends a swap that a person has confirmed, and the allowance that its route needs before that. Each is in storage before it
 * leaves. Throws when the swap was surely not sent. `beside` makes what the caller wants to write down in the same instant.
 */
export async function sendSwap(
  service: IAppWallet,
  order: SwapOrder,
  beside: (signed: SignedTransaction) => Note,
): Promise<SignedTransaction> {
  const { chainId, wallet, route, from, mev } = order;
  const end = Date.now() + order.expiry * 60_000;
  const isToken = checkIsAddress(from.address);
  const units = toUnits(order.amount, from.decimals);
  if (String(units) !== route.amountIn) throw new Error("The route is one for another amount");

  const allowance = { chainId, owner: wallet, token: from.address, spender: spenderOf(route) };
  const shownFee = route.estimatedGas ? formatBigNumber(route.estimatedGas) : undefined;
  const isNew = isToken && (await allow(service, allowance, units, end, shownFee));

  const node = mev ? protectedNode(ChainPreventMEV[MapChainIdToNameChain[chainId] ?? ""]) : null;
  const send = async () => {
    const own = service.signerFor(chainId, { from: wallet });
    if (!own) throw new Error("This wallet is not the connected one");
    const signer = node ? own.connect(node) : own;
    const { to, data, value } = route.rawQuote;
    const request = { to, data: data as Hex, value: isToken ? 0n : BigInt(value) };
    const estimate = () => signer.estimateGas(request);
    const gas = isNew ? await estimateAfter(signer.provider, allowance, units, estimate) : await estimate();
    await checkGain(service, order, request);
    if (Date.now() > end) throw new Error("The time for this swap is over");
    const limited = { ...request, gasLimit: calculateEtherGasMargin(gas) };
    return (agreement: Agreement) =>
      signer.sendTransaction(limited, agreement, (signed) => signer.carry(signed, beside(signed)));
  };
  const sent = await withinFee(chainId, shownFee, async (fee) => {
    const agreement = agreementFor({ from: wallet, shownFee: fee }, isToken ? 0n : units);
    const pay = async () => (await send())(agreement);
    return node ? pay() : service.ask(chainId, pay);
  });
  if (!sent) throw new Error("The fee was refused");
  return sent;
}

/** What a market has promised and what its transaction does are two things. Nodes that cannot try it out are no reason to stop. */
async function checkGain(
  service: IAppWallet,
  { chainId, wallet, route, to, slippage }: SwapOrder,
  request: EvmRequest,
) {
  const gain = await attempt(async () => {
    const [client, { findGain }] = await Promise.all([service.providers[chainId]?.client(), loadTools()]);
    return client && findGain(client, wallet, request, checkIsAddress(to.address) ? to.address : undefined);
  });
  const least = new BigNumber(route.amountReturned).times(100 - slippage).div(100);
  if (gain !== undefined && least.gt(String(gain))) throw new Error("The market gives less than it has offered");
}

/** True when the router was not let at the tokens before. */
async function allow(
  service: IAppWallet,
  allowance: Allowance,
  units: bigint,
  end: number,
  shownFee?: string,
): Promise<boolean> {
  if ((await readAllowance(service, allowance)) >= units) return false;
  const hash = await answerWithin(end - Date.now(), approve(service, allowance, UNLIMITED, shownFee), undefined);
  if (!hash) throw new Error("The allowance has taken too long");
  return true;
}

/** An endpoint that has not heard of the new allowance yet refuses the swap, and nobody could tell why. */
async function estimateAfter(
  provider: EvmProvider,
  allowance: Allowance,
  units: bigint,
  estimate: () => Promise<bigint>,
): Promise<bigint> {
  const isKnown = async () => ((await attempt(() => allowanceAt(provider, allowance))) ?? 0n) >= units;
  for (let tries = 0; tries < 20 && !(await isKnown()); tries++) await sleeper(500);
  // Several nodes may stand behind it.
  return estimate().catch(() => sleeper(1500).then(estimate));
}
