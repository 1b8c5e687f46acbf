import type { Hex } from "viem";
import { contractsOf, hasSeparateSpender } from "~/chains/catalogue/swapMarkets";
import { type Allowance, approval, readAllowance, readStanding, UNLIMITED } from "~/chains/evm/allowance";
import { isRevert } from "~/chains/evm/nodeErrors";
import { amountOf } from "~/chains/evm/tokenCalls";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber, largest, toUnits } from "~/core/amounts";
import { callContract } from "~/features/evm/callContract";
import { readState } from "~/store/access";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { feeLimitOf, shownFeeFor } from "~/wallet/feeLimit";
import type { SwapOrder, SwapQuote } from "./types";

/** The address that needs the approval: the called contract, unless the market draws tokens through another one. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (hasSeparateSpender(type) ? tokenApprovalAddress : rawQuote.to) ?? "";

/**
 * Whether the route's contracts, the called one and the one that draws the tokens, are known as those of its market. A
 * route to another market's contracts may be an attack on the allowances that exist there.
 */
export const isKnownRoute = (route: SwapQuote) =>
  [route.rawQuote.to ?? "", spenderOf(route)].every((address) =>
    contractsOf(route.type).includes(address.toLowerCase()),
  );

/**
 * How much of the paid token to approve for a route's contract. One that the app does not know gets only the amount of
 * this swap, and so does every contract when no node can simulate the market's call.
 */
export const grantFor = (route: SwapQuote, units: bigint, isSimulated: boolean) =>
  isSimulated && isKnownRoute(route) ? UNLIMITED : units;

/** Whether the existing allowance will do. One that is too high has to be lowered. */
export const suffices = (standing: bigint, grant: bigint, units: bigint) =>
  grant === UNLIMITED ? standing >= units : standing === units;

/**
 * Approves a spender and waits until the chain has decided. Throws when it has failed. The old allowance is revoked
 * first where the token wants that. `shownFee` limits both together; `feeLeft` is to be the `shownFee` of what comes next.
 *
 * `terms`: for both of them.
 */
export async function approve(
  service: IAppWallet,
  allowance: Allowance,
  amount = UNLIMITED,
  shownFee?: string,
  terms: Pick<EvmRequest, "expiresAt" | "shownPrice"> = {},
): Promise<{ hash: string; feeLeft: string | undefined }> {
  const { chainId, owner: from, token, spender } = allowance;
  const send = async (value: bigint, shown: string | undefined) => {
    const given = { token, spender, amount: amountOf(value) };
    const request = { ...approval(allowance, value), ...terms };
    const hash = await callContract(service, chainId, request, { from, shownFee: shown }, [given]);
    // Decided by now: only its fee is asked for.
    const { fee } = await service.waitFor({ hash: hash as Hex, chainId, from });
    return { hash, feeLeft: shown && restOfFee(shown, fee) };
  };
  const isInTheWay = await mustRevokeFirst(service, allowance, amount);
  return send(amount, isInTheWay ? (await send(0n, shownFee)).feeLeft : shownFee);
}

/** Some tokens refuse a new allowance before the old one is revoked. */
async function mustRevokeFirst(service: IAppWallet, allowance: Allowance, amount: bigint): Promise<boolean> {
  if (!(await readAllowance(service, allowance))) return false;
  try {
    await service.quote(allowance.chainId, approval(allowance, amount), allowance.owner);
    return false;
  } catch (error) {
    if (isRevert(error)) return true;
    throw error;
  }
}

/**
 * What is left of a shown fee for the next transaction, as decimal text in the chain's coin. Halved, since up to twice of it
 * may be spent there again.
 */
function restOfFee(shownFee: string, spent = "0"): string {
  const left = feeLimitOf(toUnits(shownFee)) - toUnits(spent);
  return formatBigNumber(shownFeeFor(largest(left, 0n)));
}

/**
 * The symbol of something else that a market could draw now, by an allowance of earlier times. Of the wallet's tokens those
 * count that the app knows.
 */
export async function findExposedToken(
  service: IAppWallet,
  { chainId, wallet, route, from }: Pick<SwapOrder, "chainId" | "wallet" | "route" | "from">,
): Promise<string | undefined> {
  const tokens = Object.values(smartContractSupport(readState())).filter((token) => token.chainId === chainId);
  const reading = await service.readBalances(
    chainId,
    tokens.map(({ id }) => id),
  );
  if (typeof reading === "string") throw new Error("Nobody tells what the wallet holds");
  const held = tokens.filter(({ id }) => Number(reading.tokens[id]?.balance) > 0);
  const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();
  const answers = await Promise.all(
    held.flatMap(({ address: token, symbol }) =>
      contractsOf(route.type)
        // The paid token's own allowance is made to fit.
        .filter((spender) => !isSame(token, from.address) || !isSame(spender, spenderOf(route)))
        .map(async (spender) => {
          const standing = await readStanding(service, { chainId, owner: wallet, token, spender });
          return standing === 0n ? undefined : symbol;
        }),
    ),
  );
  return answers.find((symbol) => symbol !== undefined);
}
