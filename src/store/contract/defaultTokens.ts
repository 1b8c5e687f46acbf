import { getCoinIdOrTokenId } from "~/chains/catalogue/priceIds";
import type { ChainRecord, SmartContractRecord } from "~/chains/catalogue/types";
import type { TokenMap } from "./state";

/** The default tokens of the chains in the given list, each with that chain. */
export const onChains = (contracts: SmartContractRecord[], chains: ChainRecord[]) =>
  contracts.flatMap((contract) => {
    const chain = chains.find(({ chainId }) => chainId === contract.chainId);
    return chain ? [{ contract, chain }] : [];
  });

function withPriceId(contract: SmartContractRecord, chain: ChainRecord): SmartContractRecord {
  const { type, value } = getCoinIdOrTokenId(contract, chain);
  const { coin_id: _coin, token_id: _token, ...rest } = contract;
  return type === "coin" ? { ...rest, coin_id: value } : { ...rest, token_id: value };
}

/** The records with which a network begins, by id. */
export const defaultTokens = (contracts: SmartContractRecord[], chains: ChainRecord[]): TokenMap =>
  Object.fromEntries(
    onChains(contracts, chains).map(({ contract, chain }) => [contract.id, withPriceId(contract, chain)]),
  );
