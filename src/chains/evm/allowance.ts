import type { Hex } from "viem";
import { abiERC20 } from "~/core/abis";
import { largest } from "~/core/amounts";
import { answersWithin } from "~/core/async";
import { view } from "~/core/writeAbi";
import { attempt } from "~/platform/attempt";
import { loadTools } from "./loadTools";
import { allProviders } from "./nodes/chooseNode";
import { isChainError } from "./nodes/errors";
import type { EvmProvider } from "./nodes/provider";
import { SECOND_OPINION_TIMEOUT } from "./nodes/timeouts";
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

async function clientAt(provider: EvmProvider) {
  const [{ clientOf }] = await Promise.all([loadTools(), provider.client()]);
  // Allowances are usually read for a whole list.
  return clientOf(provider.chainId, provider.url, "asked");
}

/** As a single node reports it. */
async function allowanceAt(provider: EvmProvider, { owner, token, spender }: Allowance) {
  const client = await clientAt(provider);
  const args = [owner as Hex, spender as Hex] as const;
  return client.readContract({ address: token as Hex, abi: abiERC20, functionName: "allowance", args });
}

/** The contract that many dapps share: people let it at their tokens once, and it lets each dapp's own contracts at them. */
export const SHARED_SPENDER = "0x000000000022D473030F116dDEE9F6B43aC78BA3";

const abiShared = [
  view(
    "allowance",
    ["address owner", "address token", "address spender"],
    "uint160 amount",
    "uint48 expiration",
    "uint48 nonce",
  ),
] as const;

/** Whether the shared contract lets a spender at a token now. */
export const isSharedWith = (service: IAppWallet, { chainId, owner, token, spender }: Allowance): Promise<boolean> =>
  service.withFailover(chainId, async (provider) => {
    const client = await clientAt(provider);
    const args = [owner as Hex, token as Hex, spender as Hex] as const;
    const question = { address: SHARED_SPENDER, abi: abiShared, functionName: "allowance", args } as const;
    const [amount, expiration] = await client.readContract(question);
    return amount > 0n && expiration * 1000 > Date.now();
  });

export const readAllowance = (service: IAppWallet, allowance: Allowance): Promise<bigint> =>
  service.withFailover(allowance.chainId, (provider) => allowanceAt(provider, allowance));

/**
 * What is left of an approval that stands in the history; undefined when no node answers. NFTs are approved by the same
 * call, but their contracts have no allowance: there is nothing to revoke by setting it to 0.
 */
export const readStanding = (service: IAppWallet, allowance: Allowance): Promise<bigint | undefined> =>
  readAllowance(service, allowance).catch((error) =>
    isChainError(error) || /returned no data/.test(String(error)) ? 0n : undefined,
  );

/**
 * As the node reports it that has the newest block, of those that answer soon. One that lags does not know what was approved,
 * or used up, last.
 */
export async function readNewest(service: IAppWallet, allowance: Allowance): Promise<bigint> {
  const own = service.providers[allowance.chainId];
  const asked = (own ? allProviders(own) : []).map((provider) =>
    attempt(async () => {
      const block = await provider.ask((client) => client.getBlockNumber({ cacheTime: 0 }));
      return { block, amount: await allowanceAt(provider, allowance) };
    }),
  );
  const answers = await answersWithin(SECOND_OPINION_TIMEOUT, asked);
  const newest = largest(...answers.map(({ block }) => block));
  return answers.find(({ block }) => block === newest)?.amount ?? readAllowance(service, allowance);
}

/** As `readStanding`, but 0 only when the newest one says so, too. */
export async function readBeforeRevoking(service: IAppWallet, allowance: Allowance): Promise<bigint | undefined> {
  const standing = await readStanding(service, allowance);
  return standing === 0n ? attempt(() => readNewest(service, allowance), 0n) : standing;
}

export const approval = ({ token, spender }: Pick<Allowance, "token" | "spender">, amount: bigint): EvmRequest => ({
  to: token,
  call: { abi: abiERC20, functionName: "approve", args: [spender, amount] },
});
