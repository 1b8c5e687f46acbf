import { callOf, decodeSigned, findDataFee, findGasLimit, signWithin } from "./buildTransaction";
import { readCall } from "./calls";
import { clientOf } from "./client";
import { readHoldings } from "./holdings";
import { findAddress, findName } from "./names";
import { countNFT, findDescription, isCollection, isHeldBySome, nameCollection } from "./nftReads";
import { lookUpTransaction } from "./receipt";
import { rebroadcast, sendRaw } from "./sendRaw";
import { COIN, cannotSimulate, simulate } from "./simulation";
import { readFacts, readSureDecimals } from "./tokenFacts";
import { hashTypedText } from "./typedText";

/** Everything that needs the EVM library; see `loadTools`. */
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
  findGasLimit,
  findDataFee,
  signWithin,
  sendRaw,
  lookUpTransaction,
  rebroadcast,
  decodeSigned,
  readCall,
  countNFT,
  isCollection,
  isHeldBySome,
  findDescription,
  nameCollection,
  hashTypedText,
};
