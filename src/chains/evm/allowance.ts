import type { Hex } from "viem";
import { abiERC20 } from "~/core/abis";
import { largest } from "~/core/amounts";
import { answersWithin } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { otherProviders } from "./chooseEndpoint";
import { loadTools } from "./loadTools";
import { isChainError } from "./nodeErrors";
import type { EvmProvider } from "./provider";
import type { EvmRequest } from "./types";
import type { IAppWallet } from "./wallet";

export const UNLIMITED = 2n ** 256n - 1n;

/** An account, one of its tokens, and the address that may spend it. */
export interface Allowance {
  chainId: number;
  owner: string;
  token: string;
  spender: string;
}

/** As a single endpoint reports it. */
export async function allowanceAt(provider: EvmProvider | undefined, { chainId, owner, token, spender }: Allowance) {
  if (!provider) throw new Error("This network lacks the chain");
  const [{ clientOf }] = await Promise.all([loadTools(), provider.client()]);
  const args = [owner as Hex, spender as Hex] as const;
  // Allowances are usually read for a whole list.
  const client = clientOf(chainId, provider.url, "asked");
  return client.readContract({ address: token as Hex, abi: abiERC20, functionName: "allowance", args });
}

export const readAllowance = (service: IAppWallet, allowance: Allowance): Promise<bigint> =>
  service.withFailover(allowance.chainId, () => allowanceAt(service.providers[allowance.chainId], allowance));

/**
 * What is left of an approval that stands in the history; undefined when no node answers. NFTs are approved by the same
 * call, but their contracts have no allowance: there is nothing to revoke by setting it to 0.
 */
export const readStanding = (service: IAppWallet, allowance: Allowance): Promise<bigint | undefined> =>
  readAllowance(service, allowance).catch((error) =>
    isChainError(error) || /returned no data/.test(String(error)) ? 0n : undefined,
  );

const SECOND_OPINION_MS = 1500;

/** As the chain's other endpoints report it, those that answer soon. */
export function readElsewhere(service: IAppWallet, allowance: Allowance): Promise<bigint[]> {
  const { chainId } = allowance;
  const others = otherProviders(chainId, service.providers[chainId]?.url);
  const asked = others.map((other) => attempt(() => allowanceAt(other, allowance)));
  return answersWithin(SECOND_OPINION_MS, asked);
}

/** As `readStanding`, but 0 only when no endpoint disagrees: one that lags does not know the newest approvals. */
export async function readBeforeRevoking(service: IAppWallet, allowance: Allowance): Promise<bigint | undefined> {
  const standing = await readStanding(service, allowance);
  return standing === 0n ? largest(...(await readElsewhere(service, allowance))) : standing;
}

export const approval = ({ token, spender }: Pick<Allowance, "token" | "spender">, amount: bigint): EvmRequest => ({
  to: token,
  call: { abi: abiERC20, functionName: "approve", args: [spender, amount] },
});
