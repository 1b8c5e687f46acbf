import { useEffect, useRef, useState } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import { sleeper } from "~/core/async";
import { useAddWallet } from "~/features/wallets/useAddWallet";
import { attempt } from "~/platform/attempt";
import { MIXPANEL_EVENTS } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

const loadCreation = () => import("~/wallet/create");

/** Makes a wallet from a fresh phrase and leads on: the first one still needs a PIN. */
export function useCreateWallet() {
  const [state, setState] = useState<"idle" | "creating" | "failed">("idle");
  const isCreating = useRef(false);
  const addWallet = useAddWallet();

  // Whoever comes back has given the last one up.
  const isShown = useScreenFocused();
  useEffect(() => {
    if (isShown) isCreating.current = false;
  }, [isShown]);

  // On its way while the person still reads.
  useEffect(() => void attempt(loadCreation), []);

  const create = async () => {
    // The keyboard can press a button that lies under the waiting picture, or on a screen that is being left.
    if (isCreating.current) return;
    isCreating.current = true;
    setState("creating");
    // The waiting picture is drawn before the work begins.
    await sleeper(100);
    const created = await attempt(async () => (await loadCreation()).createWallet());
    if (!created) {
      isCreating.current = false;
      return setState("failed");
    }

    // The phrase and the key stay behind: they are in the secure store by now.
    const { wallet, mnemonic: _phrase, ...addresses } = created;
    const isFirst = addWallet({ address: wallet.address, ...addresses }, MIXPANEL_EVENTS.CreateNewWallet);
    await sleeper(400);
    setState("idle");
    NavigationService.navigate(isFirst ? Screen_Name.SetupPinCode : Screen_Name.Congrat);
  };

  return { state, create };
}
