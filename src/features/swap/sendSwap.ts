import { agreementFor } from "~/chains/evm/agreement";
import { type Allowance, approval } from "~/chains/evm/allowance";
import { calculateEtherGasMargin } from "~/chains/evm/gasLimit";
import { isChainError } from "~/chains/evm/nodeErrors";
import type { EvmRequest, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { withTimeout } from "~/core/async";
import { checkIsAddress } from "~/core/evmAddress";
import { agree } from "~/features/fees/agree";
import { agreeOnNewFee, withinFee } from "~/features/fees/withinFee";
import { FeeHasRisen, isFeeAgreed } from "~/wallet/feeLimit";
import { Refusal } from "~/wallet/refusal";
import { askUpToDate } from "./laggingNode";
import { protectedNodeFor } from "./protectedNode";
import { isKnownRoute, spenderOf } from "./routeContracts";
import { requestOf, type SwapGas, simulateSwap } from "./simulateSwap";
import { approve, findExposedTokens, missingApprovals } from "./swapAllowance";
import type { SwapNote, SwapOrder } from "./types";

/** The swap was surely not sent, but its allowance stands. */
export class AllowanceStands extends Error {
  constructor(readonly reason: unknown) {
    super(`${reason}; the allowance stands`);
  }
}

/** Makes the journal's note of the swap, which is written in the same step as the signed transaction. */
type NoteOf = (signed: SignedTransaction) => SwapNote;

/**
 * Sends a swap that a user has confirmed, and before it an allowance of exactly what it pays. Both are simulated together before
 * anything is signed, and each is in storage before it leaves. Returns the swap's note; throws when the swap was surely not sent.
 */
export async function sendSwap(service: IAppWallet, order: SwapOrder, noteOf: NoteOf): Promise<SwapNote> {
  checkTime(order);
  checkAmounts(order);
  const gas = await checkSafety(service, order);
  if (!gas) await agreeOnExposed(service, order);
  const allowance = allowanceOf(order);
  const approvals = allowance ? await missingApprovals(service, allowance, unitsOf(order)) : [];
  // Of each `shownFee` up to twice may be spent: see `feeLimit.ts`. Without a simulation the total is not known, and each
  // signature asks by itself.
  const { wasAsked, ...shown } = gas
    ? await agreeOnTotal(service, order, requestsOf(order, allowance, approvals, gas))
    : { shownFee: feeOnSheet(order), shownPrice: order.route.gasPrice, wasAsked: false };
  if (!allowance) return send(service, order, { ...shown, mustSimulateAgain: wasAsked }, noteOf);
  const shownFee = approvals.length ? await approveInTime(service, order, allowance, approvals, shown) : shown.shownFee;
  try {
    const mustSimulateAgain = wasAsked || approvals.length > 0;
    return await send(service, order, { ...shown, shownFee, mustSimulateAgain, allowance }, noteOf);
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
  if (!gas && !isKnownRoute(order.route)) throw new Refusal("Nobody can tell what the market's contract would do");
  return gas;
}

/** For a swap that cannot be simulated: asks the user once whether to go on when the market might draw something else, too. */
async function agreeOnExposed(service: IAppWallet, order: SwapOrder) {
  const symbols = await findExposedTokens(service, order);
  if (!symbols.length) return;
  const { askAboutExposed } = await import("./ExposedQuestion");
  await agree(() => askAboutExposed(order.route.type, symbols), new Refusal("Nobody has agreed to the risk"));
}

/** What the swap needs to draw the paid token; undefined when coins are paid. */
function allowanceOf({ chainId, wallet, route, from }: SwapOrder): Allowance | undefined {
  return checkIsAddress(from.address)
    ? { chainId, owner: wallet, token: from.address, spender: spenderOf(route) }
    : undefined;
}

/** All that will be signed, with the gas that the simulation has found. */
function requestsOf(
  order: SwapOrder,
  allowance: Allowance | undefined,
  approvals: bigint[],
  gas: SwapGas,
): EvmRequest[] {
  const swap = { ...requestOf(order), gasLimit: calculateEtherGasMargin(gas.swapping) };
  if (!allowance) return [swap];
  const gasLimit = calculateEtherGasMargin(gas.allowing);
  return [...approvals.map((amount) => ({ ...approval(allowance, amount), gasLimit })), swap];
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
  const { chainId, wallet, route } = order;
  const shownFee = feeOnSheet(order);
  const quotes = await Promise.all(
    requests.map((request) => service.quote(chainId, { ...request, shownPrice: route.gasPrice }, wallet)),
  );
  const total = quotes.reduce((sum, { fee }) => sum + fee, 0n);
  const shownPrice = quotes[0]?.gasPrice;
  if (isFeeAgreed(total, shownFee === undefined ? undefined : toUnits(shownFee)))
    return { shownFee, shownPrice, wasAsked: false };
  const risen = new FeeHasRisen(formatBigNumber(total));
  return { shownFee: await agreeOnNewFee(chainId, risen, shownFee), shownPrice, wasAsked: true };
}

/** Makes the allowance and waits for it. Returns what is left of the fee: the `shownFee` for the swap itself. */
async function approveInTime(
  service: IAppWallet,
  order: SwapOrder,
  allowance: Allowance,
  approvals: bigint[],
  { shownFee, shownPrice }: ShownCosts,
) {
  checkTime(order);
  const { expiresAt } = order;
  const approving = approve(service, allowance, approvals, shownFee, { expiresAt, shownPrice });
  const approved = await withTimeout(expiresAt - Date.now(), approving, undefined);
  // It may still come.
  if (!approved) throw new AllowanceStands("The allowance has taken too long");
  return approved.feeLeft;
}

interface SendOptions extends ShownCosts {
  /** Contracts can change their mind while a user reads, or an allowance is on its way. */
  mustSimulateAgain: boolean;
  /** What must be known where the swap is sent. */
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
    const client = await signer.provider.client();
    const payment = { owner: wallet, ...allowance, amount: unitsOf(order) };
    // No other node may stand in for the protected one, so it is asked again after any error.
    const isPassing = protectedNode ? () => true : isChainError;
    const gas = await askUpToDate(client, payment, order.expiresAt, () => signer.estimateGas(request), isPassing);
    checkTime(order);
    const { shownPrice } = options;
    const limited = { ...request, gasLimit: calculateEtherGasMargin(gas), shownPrice, expiresAt: order.expiresAt };
    const agreement = agreementFor({ from: wallet, shownFee }, coinsOf(order));
    const signed = await signer.sendTransaction(limited, agreement, noteOf);
    return noteOf(signed); // As the journal has it.
  };

  let mustSimulate = options.mustSimulateAgain;
  return withinFee(chainId, options.shownFee, async (shownFee) => {
    if (mustSimulate) await checkSafety(service, order);
    // `withinFee` comes back here after it has asked the user about a new fee.
    mustSimulate = true;
    return protectedNode ? signAndSend(shownFee) : service.withFailover(chainId, () => signAndSend(shownFee));
  });
}
