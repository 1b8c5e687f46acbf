import type { Abi } from "viem";
import { act, pay, record, view } from "~/core/writeAbi";

// Both games' contracts, as far as the wallet calls them.

const uints = (...names: string[]) => names.map((name) => `uint256 ${name}`);
const bools = (...names: string[]) => names.map((name) => `bool ${name}`);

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
const common = [
  ...settings.map((name) => view(name, [], "uint256")),
  view("paused", [], "bool"),
  view(
    "ledger",
    ["uint256 epoch", "address user"],
    record(
      "order",
      ...uints("bullCounter", "bearCounter", "ticketPrice"),
      ...bools("claimed", "mintTokenClaimed", "isMiner", "isBearTrader", "isBullTrader"),
    ),
  ),
  view(
    "cycles",
    ["uint256 cycle"],
    record(
      "cycle",
      ...uints("startTimestamp", "closeTimestamp", "roundStart", "roundEnd", "amountMintRound", "totalTokenMint"),
    ),
  ),
  view("refundable", ["uint256 epoch", "address user"], "bool"),
  view("claimable", ["uint256 epoch", "address user", "uint8 position"], "bool"),
  act("claim", ["uint256[] epochs"]),
];

const rounds = (times: string[], last: string | ReturnType<typeof record>) =>
  view(
    "rounds",
    ["uint256 epoch"],
    record(
      "round",
      "uint256 epoch",
      "int256 lockPrice",
      "int256 closePrice",
      ...uints("ticketPrice", "bullCounter", "bearCounter", "rewardBaseCalAmount", "rewardAmount"),
      ...uints("userBullCounter", "userBearCounter"),
      record("timeRoundInfo", ...uints(...times)),
      record("oracleInfo", "bool oracleCalled", ...uints("lockOracleId", "closeOracleId")),
      "uint256 cycle",
      last,
    ),
  );

const order = ["uint256 epoch", "uint256 ticketAmount"];

/** Tickets are paid by the coins that go along. */
export const COIN_GAME_ABI = [
  ...common,
  pay("orderBull", order),
  pay("orderBear", order),
  rounds(["startTimestamp", "lockTimestamp", "closeTimestamp"], record("extraData", "uint256 waitingLockTimestamp")),
] as Abi;

/** Tickets are drawn from the player's tokens. */
export const TOKEN_GAME_ABI = [
  ...common,
  act("orderBull", order),
  act("orderBear", order),
  rounds(["startTimestamp", "waitingLockTimestamp", "lockTimestamp", "closeTimestamp"], "uint256 maxClaimMintRound"),
] as Abi;
