// The store's workflow reads and stores all balances itself.

import type { ChainReading, ChainRecord, SmartContractRecord } from "~/chains/catalogue/types";
import { readState, staticDispatch } from "~/store/access";
import { getBalanceChain, updateBalaceAllChain } from "~/store/chain/actions";
import { updateAllBalanceSmartContract } from "~/store/contract/actions";
import { serviceOf, VYNController } from "../controller";

type Token = Pick<SmartContractRecord, "id" | "chainId">;

/** What the main wallet holds on some chains. One that does not answer is left to the store's workflow, which asks on. */
async function readChains(chainIds: number[], tokens: Token[] = []): Promise<ChainReading[]> {
  const read = async (chainId: number) => {
    const ids = tokens.filter((token) => token.chainId === chainId).map(({ id }) => id);
    const answer = await serviceOf(chainId)?.readBalances(chainId, ids);
    if (answer === "unreachable") staticDispatch(getBalanceChain(chainId));
    return answer;
  };
  const answers = await Promise.all(chainIds.map(read));
  // The user may have switched wallets while a node was thinking.
  const main = readState().wallet.info?.address;
  return answers.flatMap((answer) => (typeof answer === "object" && answer.wallet === main ? answer : []));
}

/** Reads the coins of these chains, and stores them in one step. */
export async function getParallelBalanceChain(chains: Pick<ChainRecord, "chainId">[]): Promise<void> {
  const readings = await readChains(chains.map(({ chainId }) => chainId));
  staticDispatch(updateBalaceAllChain(Object.fromEntries(readings.map(({ coin }) => [coin.chainId, coin]))));
}

/** The same for tokens. */
export async function getAllBalanceContractParallel(tokens: Token[]): Promise<void> {
  const readings = await readChains([...new Set(tokens.map(({ chainId }) => chainId))], tokens);
  const balances = readings.flatMap((reading) =>
    Object.entries(reading.tokens).map(([id, { balance }]) => [id, { balance }]),
  );
  staticDispatch(updateAllBalanceSmartContract(Object.fromEntries(balances)));
}

// The connected wallet's balance of one token. Undefined without a service for it.

export const getBalanceContractOnChain = async (id: string) =>
  VYNController.getContractController()?.getSingleBalance(id);

export async function getBalanceSolanaContractOnChain(id: string) {
  const service = VYNController.getWalletSolanaController();
  return service && { ...(await service.getBalanceSPL(id)), id };
}

export async function getBalanceTronContractOnChain(id: string) {
  const service = VYNController.getWalletTronController();
  return service && { ...(await service.getBalanceTRC20(id)), id };
}
