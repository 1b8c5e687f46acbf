import { agreementFor } from "~/chains/evm/agreement";
import { type Allowance, allowanceAt, approval, readAllowance } from "~/chains/evm/allowance";
import { calculateEtherGasMargin } from "~/chains/evm/gasLimit";
import type { EvmProvider } from "~/chains/evm/provider";
import type { EvmRequest, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { sleeper, withTimeout } from "~/core/async";
import { checkIsAddress } from "~/core/evmAddress";
import { agreeOnNewFee, withinFee } from "~/features/fees/withinFee";
import { attempt } from "~/platform/attempt";
import { FeeHasRisen, isFeeAgreed } from "~/wallet/feeLimit";
import { Refusal } from "~/wallet/refusal";
import { protectedNodeFor } from "./protectedNode";
import { requestOf, type SwapGas, simulateSwap } from "./simulateSwap";
import { approve, findExposedToken, grantFor, isKnownRoute, spenderOf, suffices } from "./swapAllowance";
import type { SwapNote, SwapOrder } from "./types";

/** The swap was surely not sent, but an allowance is left: the one that was made for it, or that of another token. */
export class AllowanceStands extends Error {
  constructor(
    readonly reason: unknown,
    readonly otherSymbol?: string,
  ) {
    super(`${reason}; an allowance stands`);
  }
}

/** An allowance that has to be made before the swap. */
interface NewAllowance extends Allowance {
  amount: bigint;
}

/** Makes the journal's note of the swap, which is written in the same step as the signed transaction. */
type NoteOf = (signed: SignedTransaction, hasNewAllowance: boolean) => SwapNote;

/**
 * Sends a swap that a user has confirmed, and the allowance that its route needs before that. Both are simulated
 * together before anything is signed, and each is in storage before it leaves. Returns the swap's note; throws when the
 * swap was surely not sent.
 */
export async function sendSwap(service: IAppWallet, order: SwapOrder, noteOf: NoteOf): Promise<SwapNote> {
  checkTime(order);
  checkAmounts(order);
  const gas = await checkSafety(service, order);
  const allowance = await findMissingAllowance(service, order, gas !== undefined);
  // Of each `shownFee` up to twice may be spent: see `feeLimit.ts`. Without a simulation the total is not known, and each
  // signature asks by itself.
  const { shownFee, shownPrice, wasAsked } = gas
    ? await agreeOnTotal(service, order, requestsOf(order, allowance, gas))
    : { shownFee: feeOnSheet(order), wasAsked: false };
  if (!allowance) return send(service, order, { shownFee, shownPrice, mustSimulateAgain: wasAsked }, noteOf);
  const feeLeft = await approveInTime(service, order, allowance, { shownFee, shownPrice });
  try {
    const options = { shownFee: feeLeft, shownPrice, mustSimulateAgain: true, allowance };
    return await send(service, order, options, noteOf);
  } catch (error) {
    throw new AllowanceStands(error);
  }
}

const unitsOf = ({ amount, from }: SwapOrder) => toUnits(amount, from.decimals);
/** The coins that leave with the swap. */
const coinsOf = (order: SwapOrder) => (checkIsAddress(order.from.address) ? 0n : unitsOf(order));
const feeOnSheet = ({ route }: SwapOrder) => (route.wholeFee ? formatBigNumber(route.wholeFee) : undefined);

/** Spares the user a question that comes too late. The signer itself checks the time last of all. */
function checkTime({ expiresAt }: SwapOrder) {
  if (Date.now() > expiresAt) throw new Refusal("The time for this swap is over");
}

function checkAmounts(order: SwapOrder) {
  if (String(unitsOf(order)) !== order.route.amountIn) throw new Refusal("The route is one for another amount");
  if ((requestOf(order).value ?? 0n) > coinsOf(order)) throw new Refusal("The market takes more than is paid");
}

/**
 * Throws when the swap is not safe. Returns the gas that its simulation has found; undefined when no node can simulate it, but
 * its market's contract is known.
 */
async function checkSafety(service: IAppWallet, order: SwapOrder): Promise<SwapGas | undefined> {
  const gas = await simulateSwap(service, order);
  if (gas) return gas;
  const refusal = new Refusal("Nobody can tell what the market's contract would do");
  if (!isKnownRoute(order.route)) throw refusal;
  // Nothing is signed yet: the danger is an allowance of earlier times.
  const exposed = await findExposedToken(service, order);
  if (exposed) throw new AllowanceStands(refusal, exposed);
  return undefined;
}

/** Undefined when the standing allowance will do, or when coins are paid. */
async function findMissingAllowance(
  service: IAppWallet,
  order: SwapOrder,
  isSimulated: boolean,
): Promise<NewAllowance | undefined> {
  const { chainId, wallet, route, from } = order;
  if (!checkIsAddress(from.address)) return undefined;
  const units = unitsOf(order);
  const allowance = { chainId, owner: wallet, token: from.address, spender: spenderOf(route) };
  const amount = grantFor(route, units, isSimulated);
  return suffices(await readAllowance(service, allowance), amount, units) ? undefined : { ...allowance, amount };
}

/** All that will be signed, with the gas that the simulation has found. */
function requestsOf(order: SwapOrder, allowance: NewAllowance | undefined, gas: SwapGas): EvmRequest[] {
  const swap = { ...requestOf(order), gasLimit: calculateEtherGasMargin(gas.swapping) };
  if (!allowance) return [swap];
  return [{ ...approval(allowance, allowance.amount), gasLimit: calculateEtherGasMargin(gas.allowing) }, swap];
}

/** `shownPrice` as in `EvmRequest`. */
interface ShownCosts {
  shownFee: string | undefined;
  shownPrice?: bigint;
}

/**
 * Asks the user again, before anything is signed, when the total is much higher than what they were shown. Returns the fee that
 * they were shown last.
 */
async function agreeOnTotal(
  service: IAppWallet,
  order: SwapOrder,
  requests: EvmRequest[],
): Promise<ShownCosts & { wasAsked: boolean }> {
  const { chainId, wallet } = order;
  const shownFee = feeOnSheet(order);
  const quotes = await Promise.all(requests.map((request) => service.quote(chainId, request, wallet)));
  const total = quotes.reduce((sum, { fee }) => sum + fee, 0n);
  const shownPrice = quotes[0]?.gasPrice;
  if (isFeeAgreed(total, shownFee === undefined ? undefined : toUnits(shownFee)))
    return { shownFee, shownPrice, wasAsked: false };
  const risen = new FeeHasRisen(formatBigNumber(total));
  return { shownFee: await agreeOnNewFee(chainId, risen, shownFee), shownPrice, wasAsked: true };
}

/** Makes the allowance and waits for it. Returns what is left of the fee: the `shownFee` for the swap itself. */
async function approveInTime(service: IAppWallet, order: SwapOrder, allowance: NewAllowance, shown: ShownCosts) {
  const { expiresAt } = order;
  const { shownFee, shownPrice } = shown;
  const approving = approve(service, allowance, allowance.amount, shownFee, { expiresAt, shownPrice });
  const approved = await withTimeout(expiresAt - Date.now(), approving, undefined);
  // It may still come.
  if (!approved) throw new AllowanceStands("The allowance has taken too long");
  return approved.feeLeft;
}

interface SendOptions extends ShownCosts {
  /** Contracts can change their mind while a user reads, or an allowance is on its way. */
  mustSimulateAgain: boolean;
  /** The one that was made for this swap. */
  allowance?: Allowance;
}

async function send(
  service: IAppWallet,
  order: SwapOrder,
  { allowance, ...options }: SendOptions,
  noteOf: NoteOf,
): Promise<SwapNote> {
  const { chainId, wallet } = order;
  const request = requestOf(order);
  const protectedNode = protectedNodeFor(order);

  const signAndSend = async (shownFee: string | undefined) => {
    const own = service.requireSigner(chainId, wallet);
    const signer = protectedNode ? own.connect(protectedNode) : own;
    const estimate = () => signer.estimateGas(request);
    const gas = await (allowance ? estimateAfter(signer.provider, allowance, unitsOf(order), estimate) : estimate());
    checkTime(order);
    const { shownPrice } = options;
    const limited = { ...request, gasLimit: calculateEtherGasMargin(gas), shownPrice, expiresAt: order.expiresAt };
    const agreement = agreementFor({ from: wallet, shownFee }, coinsOf(order));
    const noteFor = (signed: SignedTransaction) => noteOf(signed, allowance !== undefined);
    const signed = await signer.sendTransaction(limited, agreement, noteFor);
    return noteFor(signed); // As the journal has it.
  };

  let mustSimulate = options.mustSimulateAgain;
  return withinFee(chainId, options.shownFee, async (shownFee) => {
    if (mustSimulate) await checkSafety(service, order);
    // `withinFee` comes back here after it has asked the user about a new fee.
    mustSimulate = true;
    return protectedNode ? signAndSend(shownFee) : service.withFailover(chainId, () => signAndSend(shownFee));
  });
}

/** Waits until the endpoint knows the new allowance: before that it refuses the swap, with a misleading error. */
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
