import type { ContractRecordV3 } from "~/chains/catalogue/types";
import type { WalletInfo } from "../../wallet/state";

export const ADD_NEW_CONTRACT = "contracts_v3/addNewContract";

/** The balances and the chains of the second generation take this action too. */
export const addNewContract = (payload: { contract: ContractRecordV3; wallet: WalletInfo }) =>
  ({ type: ADD_NEW_CONTRACT, payload }) as const;

export type ContractsV3Action = ReturnType<typeof addNewContract>;
