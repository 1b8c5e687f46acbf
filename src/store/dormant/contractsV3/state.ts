import { WhiteListContractMainet, WhiteListContractTestnet } from "~/chains/catalogue/dormant/tokens";
import type { ContractRecordV3 } from "~/chains/catalogue/types";

export interface ContractsV3State {
  contractIds: string[];
  contractDetail: Record<string, ContractRecordV3>;
}

const defaults = [...WhiteListContractMainet, ...WhiteListContractTestnet];

/** The default tokens of both networks, whatever network the app runs on. */
export const initialState: ContractsV3State = {
  contractIds: defaults.map(({ id }) => id),
  contractDetail: Object.fromEntries(defaults.map((contract) => [contract.id, contract])),
};
