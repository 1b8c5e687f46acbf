import { NonEVMChainId } from "~/core/chainIds";
import { constructTokenId } from "~/core/ids";

/** A token's or a collectible's id, by the address of its mint. */
export const idOfMint = (mint: string) => constructTokenId(NonEVMChainId.SOL, mint);

export const mintOfId = (id: string) => id.replace(idOfMint(""), "");
