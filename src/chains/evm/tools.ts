import { type Hex, hashTypedData } from "viem";
import { readCall } from "./calls";
import { clientOf } from "./client";
import { readFacts, readHoldings, readSureDecimals } from "./holdings";
import { findAddress, findName } from "./names";
import { isHopeless, lookFor, offer } from "./outcomes";
import { callOf, signTransaction } from "./transactions";

/** What the services need of the EVM library; see `loadTools`. */
export const tools = {
  clientOf,
  readFacts,
  readHoldings,
  readSureDecimals,
  findAddress,
  findName,
  callOf,
  signTransaction,
  offer,
  lookFor,
  isHopeless,
  readCall,
  /** The digest of a structured message (EIP-712), as a web page sends it. */
  hashTypedText: (typed: string): Hex => hashTypedData(JSON.parse(typed)),
};
