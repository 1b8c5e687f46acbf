import { readHoldings } from "./holdings";
import { findAddress, findName } from "./names";
import { countNFT, findDescription, isCollection, isHeldBySome, nameCollection } from "./nftReads";
import { clientOf } from "./nodes/client";
import { readCall } from "./readCall";
import { callOf, decodeSigned, findDataFee, findGasLimit, signWithin } from "./sending/buildTransaction";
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
  decodeSigned,
  readCall,
  countNFT,
  isCollection,
  isHeldBySome,
  findDescription,
  nameCollection,
  hashTypedText,
};
