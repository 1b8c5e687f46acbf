import { areUnfinished, erase, noteErasing, PIN } from "~/keys/keyJournal";
import { pendingReferral } from "~/services/pendingReferral";
import { readState, saveState, staticDispatch } from "~/store/access";
import { deleteInfoWallet } from "~/store/wallet/actions";

/**
 * A first wallet that never got its PIN is no wallet yet: it goes, keys and all. False: there is one that has been in use,
 * and only lacks its PIN.
 */
export async function dropUnfinishedWallet(): Promise<boolean> {
  const addresses = readState().wallet.listWallet.map(({ address }) => address);
  if (!(await areUnfinished(addresses))) return false;
  const ids = [...addresses, PIN];
  await noteErasing(ids);
  staticDispatch(deleteInfoWallet());
  // Before its wallet leaves the stored list, or the next start would forget a friend's code.
  pendingReferral
    .release()
    .then(saveState)
    .then((isSaved) => isSaved && erase(ids));
  return true;
}
