import type { Hex } from "viem";
import { type Agreement, agreementFor } from "~/chains/evm/agreement";
import { type Allowance, allowanceAt, approval, readAllowance } from "~/chains/evm/allowance";
import type { EvmProvider } from "~/chains/evm/provider";
import type { EvmRequest, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { calculateEtherGasMargin, formatBigNumber, toUnits } from "~/core/amounts";
import { sleeper, withTimeout } from "~/core/async";
import { checkIsAddress } from "~/core/evmAddress";
import { withinFee } from "~/features/fees/withinFee";
import { attempt } from "~/platform/attempt";
import { Declined, FeeHasRisen, isFeeAgreed } from "~/wallet/agreement";
import type { Note } from "~/wallet/journal";
import { Refusal } from "~/wallet/refusal";
import { approve, findExposedToken, grantFor, isKnownRoute, spenderOf, suffices } from "./allowance";
import { protectorOf } from "./protectedNode";
import { requestOf, simulateSwap } from "./simulateSwap";
import type { SwapOrder } from "./types";

/** The swap was surely not sent, but an allowance is left: the one that was made for it, or that of another token. */
export class AllowanceStands extends Error {
  constructor(
    readonly reason: unknown,
    readonly otherSymbol?: string,
  ) {
    super(`${reason}; an allowance stands`);
  }
}

/**
 * Sends a swap that a user has confirmed, and the allowance that its route needs before that. Both are simulated
 * together before anything is signed, and each is in storage before it leaves. Throws when the swap was surely not
 * sent. `beside` makes what the caller wants to write down in the same instant.
 */
export async function sendSwap(
  service: IAppWallet,
  order: SwapOrder,
  beside: (signed: SignedTransaction, hasNewAllowance: boolean) => Note,
): Promise<SignedTransaction> {
  const { chainId, wallet, route, from, mev } = order;
  const end = Date.now() + order.expiry * 60_000;
  const isToken = checkIsAddress(from.address);
  const units = toUnits(order.amount, from.decimals);
  const request = requestOf(order);
  if (String(units) !== route.amountIn) throw new Refusal("The route is one for another amount");
  if (!isToken && (request.value ?? 0n) > units) throw new Refusal("The market takes more than is paid");

  const protector = mev ? protectorOf(chainId) : null;
  const simulate = async () => {
    const gas = await simulateSwap(service, order, protector);
    if (!gas) {
      const refusal = new Refusal("Nobody can tell what the market's contract would do");
      if (!isKnownRoute(route)) throw refusal;
      const exposed = await findExposedToken(service, order);
      if (exposed) throw new AllowanceStands(refusal, exposed);
    }
    return gas;
  };
  const gas = await simulate();

  const allowance = { chainId, owner: wallet, token: from.address, spender: spenderOf(route) };
  const grant = grantFor(route, units, gas !== undefined);
  const isNew = isToken && !suffices(await readAllowance(service, allowance), grant, units);
  const shown = route.estimatedGas ? formatBigNumber(route.estimatedGas) : undefined;
  const all = [
    ...(isNew ? [{ ...approval(allowance, grant), gasLimit: calculateEtherGasMargin(gas?.allowing ?? 0n) }] : []),
    { ...request, gasLimit: calculateEtherGasMargin(gas?.swapping ?? 0n) },
  ];
  let fee = gas ? await agreeOnFee(service, order, shown, all) : shown;
  let isSimulated = fee === shown;
  if (isNew) {
    fee = await allow(service, allowance, grant, end, fee);
    isSimulated = false;
  }

  const send = async (agreement: Agreement) => {
    const own = service.signerFor(chainId, { from: wallet });
    if (!own) throw new Refusal("This wallet is not the connected one");
    const signer = protector ? own.connect(protector) : own;
    const estimate = () => signer.estimateGas(request);
    const limit = isNew ? await estimateAfter(signer.provider, allowance, units, estimate) : await estimate();
    if (Date.now() > end) throw new Refusal("The time for this swap is over");
    const limited = { ...request, gasLimit: calculateEtherGasMargin(limit) };
    return signer.sendTransaction(limited, agreement, (signed) => signer.submit(signed, beside(signed, isNew)));
  };
  try {
    const sent = await withinFee(chainId, fee, async (shownFee) => {
      // Contracts can change their mind while a user reads, or an allowance is on its way.
      if (!isSimulated) await simulate();
      isSimulated = false;
      const agreement = agreementFor({ from: wallet, shownFee }, isToken ? 0n : units);
      return protector ? send(agreement) : service.withFailover(chainId, () => send(agreement));
    });
    if (!sent) throw new Declined("The new fee was declined");
    return sent;
  } catch (error) {
    throw isNew ? new AllowanceStands(error) : error;
  }
}

/**
 * Asks the user again, before anything is signed, when the total is much higher than what they were shown. Returns the
 * agreed fee.
 */
async function agreeOnFee(
  service: IAppWallet,
  { chainId, wallet }: SwapOrder,
  shown: string | undefined,
  all: EvmRequest[],
) {
  const quotes = await Promise.all(all.map((request) => service.quote(chainId, request, wallet)));
  const fee = quotes.reduce((sum, quote) => sum + quote.fee, 0n);
  const agreed = await withinFee(chainId, shown, async (shownFee) => {
    if (!isFeeAgreed(fee, shownFee === undefined ? undefined : toUnits(shownFee)))
      throw new FeeHasRisen(formatBigNumber(fee));
    return { shownFee };
  });
  if (!agreed) throw new Declined("The new fee was declined");
  return agreed.shownFee;
}

/** Returns what is left of the agreed fee for the swap itself. */
async function allow(service: IAppWallet, allowance: Allowance, grant: bigint, end: number, fee?: string) {
  const { chainId, owner: from } = allowance;
  const hash = await withTimeout(end - Date.now(), approve(service, allowance, grant, fee), undefined);
  // It may still come.
  if (!hash) throw new AllowanceStands("The allowance has taken too long");
  if (fee === undefined) return undefined;
  const { fee: spent = "0" } = await service.waitFor({ hash: hash as Hex, chainId, from });
  // Twice the fee shown is still that fee, for both together.
  const left = toUnits(fee) - toUnits(spent) / 2n;
  return formatBigNumber(left > 0n ? left : 0n);
}

/** Wait until the endpoint knows the new allowance: before that it refuses the swap, with a misleading error. */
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
