import { readState, staticDispatch } from "~/store/access";
import { sagaFetchTokensWallet } from "~/store/contract/actions";
import { hasWallet, mainWallet } from "~/store/wallet/selectors";
import { journal, type Note } from "./journal";

/** A wallet that may hold tokens which nobody has looked for yet. The id is its address. */
interface DiscoveryNote extends Note {
  kind: "discovery";
}

const noteOf = (address: string): DiscoveryNote => ({ kind: "discovery", id: address });

/** For a wallet that is about to be added: its tokens are looked for once it is connected. */
export const noteDiscovery = (address: string) => journal.keep(noteOf(address));

export const endDiscovery = (address: string) => journal.remove(noteOf(address));

/** Has the main wallet's tokens looked for, unless that is done. To be called when it is connected. */
export async function resumeDiscovery() {
  for (const { id } of await journal.all<DiscoveryNote>("discovery")) {
    if (!hasWallet(readState(), id)) await endDiscovery(id);
    else if (mainWallet(readState())?.address === id) staticDispatch(sagaFetchTokensWallet());
  }
}
