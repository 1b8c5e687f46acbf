import { useEffect, useState } from "react";
import { useOnePress } from "~/components/useOnePress";
import { sleeper } from "~/core/async";
import { useAddWallet } from "~/features/wallets/addWallet";
import { warnUnsaved } from "~/features/wallets/storageWarnings";
import { canNote } from "~/keys/keyJournal";
import { attempt } from "~/platform/attempt";
import { MIXPANEL_EVENTS } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

const loadCreation = () => import("~/keys/createWallet");

/** Makes a wallet from a fresh phrase and leads on: the first one still needs a PIN. */
export function useCreateWallet() {
  const [hasFailed, setHasFailed] = useState(false);
  const addWallet = useAddWallet();

  // On its way while the user still reads.
  useEffect(() => void attempt(loadCreation), []);

  const make = async () => {
    const created = await attempt(async () => (await loadCreation()).createWallet());
    if (!created) {
      if (!(await canNote())) warnUnsaved();
      return;
    }
    // The phrase and the key stay behind: they are in the secure store by now.
    const { wallet, mnemonic: _phrase, ...addresses } = created;
    return addWallet({ address: wallet.address, ...addresses }, MIXPANEL_EVENTS.CreateNewWallet);
  };

  const { press, isBusy } = useOnePress(async () => {
    setHasFailed(false);
    // The waiting picture is drawn before the work begins.
    await sleeper(100);
    const place = await make();
    setHasFailed(!place);
    if (!place) return false;
    await sleeper(400);
    NavigationService.navigate(place === "first" ? Screen_Name.SetupPinCode : Screen_Name.Congrat);
    return true;
  });

  return { create: press, isCreating: isBusy, hasFailed };
}
