import { contractsOf, hasSeparateSpender } from "~/chains/catalogue/swapMarkets";
import { type Allowance, approval, readAllowance, readStanding, UNLIMITED } from "~/chains/evm/allowance";
import { isChainError } from "~/chains/evm/nodeErrors";
import { amountOf } from "~/chains/evm/tokenCalls";
import type { IAppWallet } from "~/chains/evm/wallet";
import { callContract } from "~/features/evm/callContract";
import { readState } from "~/store/access";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { FeeHasRisen } from "~/wallet/agreement";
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
 * Approves a spender and waits until the chain has decided. Returns the hash; throws when it has failed. Some tokens
 * refuse a new allowance before the old one is revoked: that is done first.
 */
export async function approve(
  service: IAppWallet,
  allowance: Allowance,
  amount = UNLIMITED,
  shownFee?: string,
): Promise<string> {
  const { chainId, owner: from, token, spender } = allowance;
  const send = (value: bigint) => {
    const given = { token, spender, amount: amountOf(value) };
    return callContract(service, chainId, approval(allowance, value), { from, shownFee }, [given]);
  };
  try {
    return await send(amount);
  } catch (error) {
    if (error instanceof FeeHasRisen || !isChainError(error) || !(await readAllowance(service, allowance))) throw error;
    await send(0n);
    return send(amount);
  }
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
