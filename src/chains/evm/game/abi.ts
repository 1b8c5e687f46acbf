import type { Abi, AbiParameter } from "viem";

// Both games' contracts, as far as the wallet calls them.

const uints = (...names: string[]): AbiParameter[] => names.map((name) => ({ name, type: "uint256" }));
const bools = (...names: string[]): AbiParameter[] => names.map((name) => ({ name, type: "bool" }));
const record = (name: string, ...components: AbiParameter[]) => ({ name, type: "tuple", components });

const view = (name: string, output: AbiParameter, inputs: AbiParameter[] = []) =>
  ({ type: "function", name, stateMutability: "view", inputs, outputs: [output] }) as const;

const act = (name: string, stateMutability: "payable" | "nonpayable", inputs: AbiParameter[]) =>
  ({ type: "function", name, stateMutability, inputs, outputs: [] }) as const;

const player: AbiParameter = { name: "user", type: "address" };

const settings = [
  "currentEpoch",
  "maxTicketAmount",
  "ticketPrice",
  "treasuryAmount",
  "lockSeconds",
  "orderSeconds",
  "treasuryFee",
  "maxClaimMintRound",
  "waitingLockSeconds",
  "minTicketMiner",
  "minTicketTrader",
];

// The records are given field by field. Since no field's length varies, the same bytes read as one record, with names.
const common: Abi = [
  ...settings.map((name) => view(name, { name: "", type: "uint256" })),
  view("paused", { name: "", type: "bool" }),
  view(
    "ledger",
    record(
      "order",
      ...uints("bullCounter", "bearCounter", "ticketPrice"),
      ...bools("claimed", "mintTokenClaimed", "isMiner", "isBearTrader", "isBullTrader"),
    ),
    [...uints("epoch"), player],
  ),
  view(
    "cycles",
    record(
      "cycle",
      ...uints("startTimestamp", "closeTimestamp", "roundStart", "roundEnd", "amountMintRound", "totalTokenMint"),
    ),
    uints("cycle"),
  ),
  view("refundable", { name: "", type: "bool" }, [...uints("epoch"), player]),
  view("claimable", { name: "", type: "bool" }, [...uints("epoch"), player, { name: "position", type: "uint8" }]),
  act("claim", "nonpayable", [{ name: "epochs", type: "uint256[]" }]),
];

const rounds = (times: string[], last: AbiParameter) =>
  view(
    "rounds",
    record(
      "round",
      ...uints("epoch"),
      { name: "lockPrice", type: "int256" },
      { name: "closePrice", type: "int256" },
      ...uints("ticketPrice", "bullCounter", "bearCounter", "rewardBaseCalAmount", "rewardAmount"),
      ...uints("userBullCounter", "userBearCounter"),
      record("timeRoundInfo", ...uints(...times)),
      record("oracleInfo", ...bools("oracleCalled"), ...uints("lockOracleId", "closeOracleId")),
      ...uints("cycle"),
      last,
    ),
    uints("epoch"),
  );

const orders = (mutability: "payable" | "nonpayable") =>
  ["orderBull", "orderBear"].map((name) => act(name, mutability, uints("epoch", "ticketAmount")));

/** Tickets are paid by the coins that go along. */
export const COIN_GAME_ABI: Abi = [
  ...common,
  ...orders("payable"),
  rounds(["startTimestamp", "lockTimestamp", "closeTimestamp"], record("extraData", ...uints("waitingLockTimestamp"))),
];

/** Tickets are drawn from the player's tokens. */
export const TOKEN_GAME_ABI: Abi = [
  ...common,
  ...orders("nonpayable"),
  rounds(["startTimestamp", "waitingLockTimestamp", "lockTimestamp", "closeTimestamp"], {
    name: "maxClaimMintRound",
    type: "uint256",
  }),
];
