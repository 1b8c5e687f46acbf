import { act, event, pay, view } from "~/core/writeAbi";
import { buildConfig } from "~/platform/config";

/** The contract that pays rewards. The app calls claimPayment alone. */
export const REFERRAL_CLAIM_ABI = [
  event("AdminChanged", "address previousAdmin", "address newAdmin"),
  event("BeaconUpgraded", "address indexed beacon"),
  event("ClaimAdminChanged", "address indexed admin"),
  event("Claimed", "address indexed addr", "uint256 amount"),
  event("EmergencyWithdraw", "address token", "address to", "uint256 amount"),
  event("Initialized", "uint8 version"),
  event("OperatorChanged", "address indexed operator"),
  event("Paused", "address account"),
  event("TokenChanged", "address indexed token"),
  event("Unpaused", "address account"),
  event("Upgraded", "address indexed implementation"),
  view("admin", [], "address"),
  act("changeAdmin", ["address _newAdmin"]),
  act("changeOperator", ["address _newOperator"]),
  act("changeToken", ["address _token"]),
  act("claimPayment", ["uint256 _amount", "uint256 _nonce", "bytes _signature"]),
  act("emergencyWithdraw", ["address _token", "address _to", "uint256 _amount"]),
  act("initialize", ["address _token", "address _admin", "address _operator"]),
  view("operator", [], "address"),
  act("pause"),
  view("paused", [], "bool"),
  view("proxiableUUID", [], "bytes32"),
  view("token", [], "address"),
  act("unpause"),
  act("upgradeTo", ["address newImplementation"]),
  pay("upgradeToAndCall", ["address newImplementation", "bytes data"]),
  { type: "receive", stateMutability: "payable" },
] as const;

/** Where rewards are claimed on a network; "" in a build that names no contract. */
export const claimContractOf = (network: string) =>
  network === "testnet" ? buildConfig.REFERRAL_CLAIM_BSC_TESTNET : buildConfig.REFERRAL_CLAIM_BSC;
