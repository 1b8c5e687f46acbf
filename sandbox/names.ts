import { encodeFunctionData, type Hex, namehash, parseAbi } from "viem";

const abi = parseAbi(["function give(string text, bytes32 node, address account, bytes32 back)"]);

/** Where a chain's name services stand. The last one keeps the names. */
export const namePlaces: Record<number, Hex[]> = {
  1: ["0x754D6827A57334143eD5fB58C5b1A4aAe4396ba5", "0xeeeeeeee14d718c2b47d9923deab1335e144eeee"],
  56: ["0x5600000000000000000000000000000000000053"],
};

/** Somebody to pay by name. */
export const SANDY: Hex = "0x4800000000000000000000000000000000000053";
const names: Record<number, string> = { 1: "sandy.eth", 56: "sandy.bnb" };

/** The call that gives an account its name. */
export function giveName(name: string, account: Hex): Hex {
  const back = namehash(`${account.slice(2)}.addr.reverse`);
  return encodeFunctionData({ abi, functionName: "give", args: [name, namehash(name), account, back] });
}

/** Sandy has one on each chain. */
export const nameSandy = (chainId: number) => giveName(names[chainId] ?? "", SANDY);
