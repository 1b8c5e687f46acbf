import { readState, staticDispatch } from "~/store/access";
import { sagaFetchTokensWallet } from "~/store/contract/actions";
import { hasWallet, mainWallet } from "~/store/wallet/selectors";
import { journal, type Note } from "../journal";

/** A wallet that may hold tokens which nobody has looked for yet. The id is its address. */
interface DiscoveryNote extends Note {
  kind: "discovery";
  /** The chains that are still to be asked; all of them when it is missing. */
  left?: number[];
}

const noteOf = (address: string): DiscoveryNote => ({ kind: "discovery", id: address });

/** For a wallet that is about to be added: its tokens are looked for once it is connected. */
export const noteDiscovery = (address: string) => journal.keep(noteOf(address));

/** The chains that a wallet's tokens are still to be looked for on. Undefined: on all. */
export const readChainsLeft = async (address: string) =>
  (await journal.all<DiscoveryNote>("discovery")).find(({ id }) => id === address)?.left;

/** Once a wallet's tokens have been looked for on all chains but those that are `left`. */
export async function endDiscovery(address: string, left: number[] = []) {
  const note = noteOf(address);
  if (left.length && hasWallet(readState(), address)) await journal.keep<DiscoveryNote>({ ...note, left });
  else await journal.remove(note);
}

/** Has the main wallet's tokens looked for, unless that is done. To be called when it is connected. */
export async function resumeDiscovery() {
  for (const { id } of await journal.all<DiscoveryNote>("discovery")) {
    if (!hasWallet(readState(), id)) await endDiscovery(id);
    else if (mainWallet(readState())?.address === id) staticDispatch(sagaFetchTokensWallet());
  }
}
