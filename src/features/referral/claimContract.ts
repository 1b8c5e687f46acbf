import type { AbiEvent, AbiFunction, AbiParameter } from "viem";
import { buildConfig } from "~/platform/config";

type Inputs = Record<string, string>;

const parameters = (inputs: Inputs): AbiParameter[] => Object.entries(inputs).map(([name, type]) => ({ name, type }));

const act = (
  name: string,
  inputs: Inputs = {},
  stateMutability: AbiFunction["stateMutability"] = "nonpayable",
): AbiFunction => ({ type: "function", name, inputs: parameters(inputs), outputs: [], stateMutability });

const read = (name: string, type: string): AbiFunction => ({
  ...act(name, {}, "view"),
  outputs: [{ name: "", type }],
});

const event = (name: string, inputs: Inputs = {}, ...indexed: string[]): AbiEvent => ({
  type: "event",
  name,
  inputs: parameters(inputs).map((input) => ({ ...input, indexed: indexed.includes(input.name ?? "") })),
});

/** The contract that pays rewards. The app calls claimPayment alone. */
export const REFERRAL_CLAIM_ABI = [
  event("AdminChanged", { previousAdmin: "address", newAdmin: "address" }),
  event("BeaconUpgraded", { beacon: "address" }, "beacon"),
  event("ClaimAdminChanged", { admin: "address" }, "admin"),
  event("Claimed", { addr: "address", amount: "uint256" }, "addr"),
  event("EmergencyWithdraw", { token: "address", to: "address", amount: "uint256" }),
  event("Initialized", { version: "uint8" }),
  event("OperatorChanged", { operator: "address" }, "operator"),
  event("Paused", { account: "address" }),
  event("TokenChanged", { token: "address" }, "token"),
  event("Unpaused", { account: "address" }),
  event("Upgraded", { implementation: "address" }, "implementation"),
  read("admin", "address"),
  act("changeAdmin", { _newAdmin: "address" }),
  act("changeOperator", { _newOperator: "address" }),
  act("changeToken", { _token: "address" }),
  act("claimPayment", { _amount: "uint256", _nonce: "uint256", _signature: "bytes" }),
  act("emergencyWithdraw", { _token: "address", _to: "address", _amount: "uint256" }),
  act("initialize", { _token: "address", _admin: "address", _operator: "address" }),
  read("operator", "address"),
  act("pause"),
  read("paused", "bool"),
  read("proxiableUUID", "bytes32"),
  read("token", "address"),
  act("unpause"),
  act("upgradeTo", { newImplementation: "address" }),
  act("upgradeToAndCall", { newImplementation: "address", data: "bytes" }, "payable"),
  { type: "receive", stateMutability: "payable" } as const,
];

/** Where rewards are claimed on a network; "" in a build that names no contract. */
export const claimContractOf = (network: string) =>
  network === "testnet" ? buildConfig.REFERRAL_CLAIM_BSC_TESTNET : buildConfig.REFERRAL_CLAIM_BSC;
