/*
 * Maps a chain id to the family that sends its money: listed chains have their own, and each other
 * id falls back to `evm`.
 */
import { NonEVMChainId } from "~/core/chainIds";
import { cardano } from "./cardano";
import { evm } from "./evm";
import type { SendFamily } from "./family";
import { solana } from "./solana";
import { polkadot, vyn } from "./substrate";
import { tron } from "./tron";

const families: Partial<Record<number, SendFamily>> = {
  [NonEVMChainId.VYC]: vyn,
  [NonEVMChainId.TRON]: tron,
  [NonEVMChainId.SOL]: solana,
  [NonEVMChainId.ADA]: cardano,
  [NonEVMChainId.DOT]: polkadot,
};

export const familyOf = (chainId: number): SendFamily => families[chainId] ?? evm;
