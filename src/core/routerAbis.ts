// The aggregation router through which KyberSwap trades, in the form that the EVM client takes.

interface Parameter {
  name: string;
  type: string;
  indexed?: boolean;
  components?: Parameter[];
}

/** "uint256 amount" */
const parameter = (text: string): Parameter => {
  const [type = "", name = ""] = text.split(" ");
  return { type, name };
};
const parameters = (...texts: (string | Parameter)[]) =>
  texts.map((text) => (typeof text === "string" ? parameter(text) : text));

const call = (
  name: string,
  inputs: Parameter[] = [],
  outputs: Parameter[] = [],
  stateMutability: "view" | "payable" | "nonpayable" = "nonpayable",
) => ({ type: "function" as const, name, inputs, outputs, stateMutability });

const event = (name: string, ...texts: string[]) => ({
  type: "event" as const,
  name,
  inputs: texts.map((text) => ({ ...parameter(text.replace("indexed ", "")), indexed: text.includes("indexed") })),
});

const desc: Parameter = {
  name: "desc",
  type: "tuple",
  components: parameters(
    "address srcToken",
    "address dstToken",
    "address[] srcReceivers",
    "uint256[] srcAmounts",
    "address dstReceiver",
    "uint256 amount",
    "uint256 minReturnAmount",
    "uint256 flags",
    "bytes permit",
  ),
};

const routerAbi = (isSecond: boolean) => {
  const order = isSecond
    ? parameters("address caller", desc, "bytes executorData", "bytes clientData")
    : parameters("address caller", desc, "bytes data");
  const returned = parameters("uint256 returnAmount");
  return [
    {
      type: "constructor" as const,
      inputs: parameters("address _WETH"),
      stateMutability: "nonpayable" as const,
    },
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
    call("WETH", [], parameters("address"), "view"),
    call("owner", [], parameters("address"), "view"),
    call("renounceOwnership"),
    call("rescueFunds", parameters("address token", "uint256 amount")),
    call("swap", order, returned, "payable"),
    call("swapSimpleMode", order, returned),
    call("transferOwnership", parameters("address newOwner")),
    { type: "receive" as const, stateMutability: "payable" as const },
  ];
};

export const AGGREGATION_ROUTER_ABI = routerAbi(false);
/** Its calls take a note for the maker of the app besides. */
export const AGGREGATION_ROUTER_V2_ABI = routerAbi(true);

/** A chain's coin as a token, as far as that is more than a token. */
export const abiWrappedCoin = [call("deposit", [], [], "payable"), call("withdraw", parameters("uint256 amount"))];
