import type { Allowance } from "~/chains/evm/allowance";
import { isChainError } from "~/chains/evm/nodes/errors";
import { agreementFor } from "~/chains/evm/sending/agreement";
import { calculateEtherGasMargin } from "~/chains/evm/sending/gasLimit";
import type { NoteOf, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { withTimeout } from "~/core/async";
import { checkIsAddress } from "~/core/evmAddress";
import { agree } from "~/features/fees/agree";
import { withinFee } from "~/features/fees/withinFee";
import { Refusal } from "~/payments/refusal";
import { askUpToDate } from "./laggingNode";
import { protectedNodeFor } from "./protectedNode";
import { isKnownRoute, spenderOf } from "./routeContracts";
import { requestOf, simulateSwap } from "./simulateSwap";
import { approve, findExposedTokens, missingApprovals } from "./swapAllowance";
import type { SwapOrder } from "./types";

/** The swap was surely not sent, but its allowance stands. */
export class AllowanceStands extends Error {
  constructor(readonly reason: unknown) {
    super(`${reason}; the allowance stands`);
  }
}

/**
 * Sends a swap that a user has confirmed, and before it an allowance of exactly what it pays. Both are simulated together before
 * anything is signed, and each is in storage before it leaves. Throws when the swap was surely not sent.
 */
export async function sendSwap(service: IAppWallet, order: SwapOrder, noteOf: NoteOf): Promise<SignedTransaction> {
  checkTime(order);
  checkAmounts(order);
  if (!(await checkSafety(service, order))) await agreeOnExposed(service, order);
  const { wholeFee } = order.route;
  const shownFee = wholeFee ? formatBigNumber(wholeFee) : undefined;
  const allowance = allowanceOf(order);
  if (!allowance) return send(service, order, shownFee, noteOf);
  const approvals = await missingApprovals(service, allowance, unitsOf(order));
  const feeLeft = approvals.length ? await approveInTime(service, order, allowance, approvals, shownFee) : shownFee;
  try {
    // Contracts can change their mind while an allowance is on its way.
    if (approvals.length) await checkSafety(service, order);
    return await send(service, order, feeLeft, noteOf);
  } catch (error) {
    throw new AllowanceStands(error);
  }
}

const unitsOf = ({ amount, from }: SwapOrder) => toUnits(amount, from.decimals);
/** The coins that leave with the swap. */
const coinsOf = (order: SwapOrder) => (checkIsAddress(order.from.address) ? 0n : unitsOf(order));

/** Spares the user a question that comes too late. The signer itself checks the time last of all. */
function checkTime({ expiresAt }: SwapOrder) {
  if (Date.now() > expiresAt) throw new Refusal("The time for this swap is over");
}

function checkAmounts(order: SwapOrder) {
  if (String(unitsOf(order)) !== order.route.amountIn) throw new Refusal("The route is one for another amount");
  if ((requestOf(order).value ?? 0n) > coinsOf(order)) throw new Refusal("The market takes more than is paid");
}

/** Throws when the swap is not safe. False: no node can simulate it, but its market's contract is known. */
async function checkSafety(service: IAppWallet, order: SwapOrder): Promise<boolean> {
  const isSimulated = await simulateSwap(service, order);
  if (!isSimulated && !isKnownRoute(order.route))
    throw new Refusal("Nobody can tell what the market's contract would do");
  return isSimulated;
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

/** Makes the allowance and waits for it. Returns what is left of the fee: the `shownFee` for the swap itself. */
async function approveInTime(
  service: IAppWallet,
  order: SwapOrder,
  allowance: Allowance,
  approvals: bigint[],
  shownFee: string | undefined,
) {
  checkTime(order);
  const { expiresAt, route } = order;
  const approving = approve(service, allowance, approvals, shownFee, { expiresAt, shownPrice: route.gasPrice });
  const approved = await withTimeout(expiresAt - Date.now(), approving, undefined);
  // It may still come.
  if (!approved) throw new AllowanceStands("The allowance has taken too long");
  return approved.feeLeft;
}

function send(service: IAppWallet, order: SwapOrder, shownFee: string | undefined, noteOf: NoteOf) {
  const { chainId, wallet, expiresAt, route } = order;
  const request = requestOf(order);
  const protectedNode = protectedNodeFor(order);
  const funds = { owner: wallet, ...allowanceOf(order), amount: unitsOf(order) };
  // No other node may stand in for the protected one, so it is asked again after any error.
  const isPassing = protectedNode ? () => true : isChainError;

  return withinFee(chainId, shownFee, async (agreedFee) => {
    // The contract may be another one by the time that the user has agreed to a new fee.
    if (agreedFee !== shownFee) await checkSafety(service, order);
    const own = service.requireSigner(chainId, wallet);
    const signer = protectedNode ? own.connect(protectedNode) : own;
    const gas = await signer.withFailover(async (provider) => {
      const client = await provider.client();
      return askUpToDate(client, funds, expiresAt, () => signer.estimateGas(request), isPassing);
    });
    checkTime(order);
    const limited = { ...request, gasLimit: calculateEtherGasMargin(gas), shownPrice: route.gasPrice, expiresAt };
    const agreement = agreementFor({ from: wallet, shownFee: agreedFee }, coinsOf(order));
    return signer.sendTransaction(limited, agreement, noteOf);
  });
}
