import { type Hex, hashTypedData } from "viem";
import { readCall } from "./calls";
import { clientOf } from "./client";
import { readDecimals, readFacts, readHoldings } from "./holdings";
import { findAddress, findName } from "./names";
import { offer, outcomeOf } from "./outcomes";
import { callOf, signTransaction } from "./transactions";

/** What the services need of the EVM library; see `loadTools`. */
export const tools = {
  clientOf,
  readDecimals,
  readFacts,
  readHoldings,
  findAddress,
  findName,
  callOf,
  signTransaction,
  offer,
  outcomeOf,
  readCall,
  /** The digest of a structured message (EIP-712), as a web page sends it. */
  hashTypedText: (typed: string): Hex => hashTypedData(JSON.parse(typed)),
};
