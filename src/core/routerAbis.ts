import { act, event, pay, record, view } from "./writeAbi";

// The aggregation router through which KyberSwap trades.

const desc = record(
  "desc",
  "address srcToken",
  "address dstToken",
  "address[] srcReceivers",
  "uint256[] srcAmounts",
  "address dstReceiver",
  "uint256 amount",
  "uint256 minReturnAmount",
  "uint256 flags",
  "bytes permit",
);

const routerAbi = (isSecond: boolean) => {
  const order = ["address caller", desc, ...(isSecond ? ["bytes executorData", "bytes clientData"] : ["bytes data"])];
  return [
    { type: "constructor", inputs: [{ type: "address", name: "_WETH" }], stateMutability: "nonpayable" },
    ...(isSecond ? [event("ClientData", "bytes clientData")] : []),
    event("Error", "string reason"),
    event("Exchange", "address pair", "uint256 amountOut", "address output"),
    event("OwnershipTransferred", "address indexed previousOwner", "address indexed newOwner"),
    event(
      "Swapped",
      "address sender",
      "address srcToken",
      "address dstToken",
      "address dstReceiver",
      "uint256 spentAmount",
      "uint256 returnAmount",
    ),
    view("WETH", [], "address"),
    view("owner", [], "address"),
    act("renounceOwnership"),
    act("rescueFunds", ["address token", "uint256 amount"]),
    pay("swap", order, "uint256 returnAmount"),
    act("swapSimpleMode", order, "uint256 returnAmount"),
    act("transferOwnership", ["address newOwner"]),
    { type: "receive", stateMutability: "payable" },
  ] as const;
};

export const AGGREGATION_ROUTER_ABI = routerAbi(false);
/** Its calls take a note for the maker of the app besides. */
export const AGGREGATION_ROUTER_V2_ABI = routerAbi(true);

/** A chain's coin as a token, as far as that is more than a token. */
export const abiWrappedCoin = [pay("deposit"), act("withdraw", ["uint256 amount"])] as const;
