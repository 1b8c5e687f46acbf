import type { Hex } from "viem";
import { isChainsWord } from "~/chains/evm/refusals";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { abiERC20 } from "~/core/abis";
import { callContract } from "~/features/evm/callContract";
import type { SwapQuote } from "./types";

export const UNLIMITED = 2n ** 256n - 1n;

/** Who has to be let at the paid token. ParaSwap calls one contract, and another one draws the tokens for it. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (type === "paraswap" ? tokenApprovalAddress : rawQuote.to) ?? "";

/** An account, one of its tokens, and who may draw that. */
export interface Allowance {
  chainId: number;
  owner: string;
  token: string;
  spender: string;
}

export const readAllowance = (service: IAppWallet, { chainId, owner, token, spender }: Allowance): Promise<bigint> =>
  service.ask(chainId, async () => {
    const client = await service.providers[chainId]?.client();
    if (!client) throw new Error("This network lacks the chain");
    const args = [owner as Hex, spender as Hex] as const;
    return client.readContract({ address: token as Hex, abi: abiERC20, functionName: "allowance", args });
  });

export const approval = ({ token, spender }: Pick<Allowance, "token" | "spender">, amount: bigint): EvmRequest => ({
  to: token,
  call: { abi: abiERC20, functionName: "approve", args: [spender, amount] },
});

/**
 * Lets somebody at a token and waits for the chain's word. Gives the hash, and throws when there is no new allowance. Some
 * tokens refuse one while an old one stands: that is taken back first.
 */
export async function approve(service: IAppWallet, allowance: Allowance, amount = UNLIMITED): Promise<string> {
  const { chainId, owner } = allowance;
  const send = (value: bigint) => callContract(service, chainId, approval(allowance, value), owner);
  try {
    return await send(amount);
  } catch (error) {
    if (!isChainsWord(error) || !(await readAllowance(service, allowance))) throw error;
    await send(0n);
    return send(amount);
  }
}
