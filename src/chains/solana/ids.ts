import { NonEVMChainId } from "~/core/chainIds";

const PREFIX = `${NonEVMChainId.SOL}_`;

/** A token's or a collectible's id, by the address of its mint. */
export const idOfMint = (mint: string) => PREFIX + mint;

export const mintOfId = (id: string) => id.replace(PREFIX, "");
