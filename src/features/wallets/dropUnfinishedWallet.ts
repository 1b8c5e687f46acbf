import { readState, saveState, staticDispatch } from "~/store/access";
import { deleteInfoWallet } from "~/store/wallet/actions";
import { eraseAll, isUnfinished } from "~/wallet/custody";

/**
 * A first wallet that never got its PIN is no wallet yet: it goes, keys and all. Any other one stays. Answers whether
 * nothing is left.
 */
export async function dropUnfinishedWallet(): Promise<boolean> {
  const addresses = readState().wallet.listWallet.map(({ address }) => address);
  const unfinished = await Promise.all(addresses.map(isUnfinished));
  if (!unfinished.every(Boolean)) return false;
  await eraseAll(addresses, async () => {
    staticDispatch(deleteInfoWallet());
    await saveState();
  });
  return true;
}
