import { readStanding } from "~/chains/evm/allowance";
import type { IAppWallet } from "~/chains/evm/wallet";
import { readState } from "~/store/access";
import { smartContractSupport } from "~/store/dashboard/selectors";

/** The tokens on a chain that the app knows. */
const tokensOn = (chainId: number) =>
  Object.values(smartContractSupport(readState())).filter((token) => token.chainId === chainId);

/** The addresses of those that the wallet holds, as far as that has been read. */
export const heldTokens = (chainId: number): string[] =>
  tokensOn(chainId).flatMap(({ address, balance }) => (Number(balance) > 0 ? address : []));

interface Drawable {
  token: string;
  symbol: string;
  spender: string;
  /** How much, in base units; undefined when no node tells. */
  standing: bigint | undefined;
}

/** What the given contracts may draw now of the tokens that the wallet holds and the app knows, by earlier approvals. */
export async function findDrawable(
  service: IAppWallet,
  chainId: number,
  owner: string,
  spenders: readonly string[],
): Promise<Drawable[]> {
  const tokens = tokensOn(chainId);
  const reading = await service.readBalances(
    chainId,
    tokens.map(({ id }) => id),
  );
  if (typeof reading === "string") throw new Error("Nobody tells what the wallet holds");
  const held = tokens.filter(({ id }) => Number(reading.tokens[id]?.balance) > 0);
  const found = await Promise.all(
    held.flatMap(({ address: token, symbol }) =>
      spenders.map(async (spender) => {
        const standing = await readStanding(service, { chainId, owner, token, spender });
        return { token, symbol, spender, standing };
      }),
    ),
  );
  return found.filter(({ standing }) => standing !== 0n);
}
