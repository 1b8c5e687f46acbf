import { type Hex, parseTransaction } from "viem";
import { broadcast, broadcastAgain, decodeSigned, lookUpTransaction } from "./broadcast";
import { readCall } from "./calls";
import { clientOf } from "./client";
import { readFacts, readHoldings, readSureDecimals } from "./holdings";
import { findAddress, findName } from "./names";
import { countNFT, findDescription, isCollection, isHeldBySome, nameCollection } from "./nftReads";
import { COIN, cannotSimulate, simulate } from "./simulation";
import { callOf, quoteTransaction, signTransaction } from "./transactions";
import { hashTypedText } from "./typedText";

/** What the services need of the EVM library; see `loadTools`. */
export const tools = {
  clientOf,
  readFacts,
  readHoldings,
  readSureDecimals,
  findAddress,
  findName,
  callOf,
  simulate,
  cannotSimulate,
  COIN,
  quoteTransaction,
  signTransaction,
  broadcast,
  lookUpTransaction,
  broadcastAgain,
  decodeSigned,
  readCall,
  countNFT,
  isCollection,
  isHeldBySome,
  findDescription,
  nameCollection,
  /** What signed bytes would do. */
  callIn(raw: unknown) {
    const { to, value, data } = parseTransaction(raw as Hex);
    return { to, value, data };
  },
  hashTypedText,
};
