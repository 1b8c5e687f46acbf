/*
 * Shows the animated logo until it reports that it is done, then the children, while effects start
 * the chain setup. The provider wraps both, so the setup flags reach whatever is drawn. The
 * provider flag is handed to setupAppController to set, the wallet flag is set through the
 * context, and the contract flag follows from the wallet flag.
 */
import { type ReactNode, useEffect, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { biometrics } from "~/platform/biometrics";
import { OS } from "~/platform/device/os";
import { splash } from "~/platform/splash";
import { storage } from "~/platform/storage";
import { VYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { networkInAppSelector } from "~/store/config/selectors";
import { isEnablePolkadotChainSelector } from "~/store/dashboard/selectors";
import { checkDeviceSupportBiometric } from "~/store/security/actions";
import { setupAppController } from "~/wallet/setupController";
import { LogoAnimation } from "./LogoAnimation";
import { useCatalogue } from "./useCatalogue";
import { usePreparedContracts } from "./usePreparedContracts";

async function noteBiometricSensor() {
  const sensor = await biometrics.getBiometricType();
  if (!sensor) return;
  staticDispatch(checkDeviceSupportBiometric(true));
  storage.set("biometryType", sensor);
}

/** Sets the chain services up behind the animated logo, and keeps the stored catalogue in line with the network. */
export function VYNAppContainer({ children }: { children: ReactNode }) {
  const network = useSelector(networkInAppSelector);
  const isPolkadotEnabled = useSelector(isEnablePolkadotChainSelector);
  const [isLogoShown, setIsLogoShown] = useState(true);
  const [stateSetupProvider, setStateSetupProvider] = useState(false);
  const [stateSetUpWallet, setStateSetUpWallet] = useState(false);
  const stateSetupContract = usePreparedContracts(stateSetUpWallet);
  useCatalogue(network);

  useEffect(() => {
    if (!OS.IS_Android) splash.hide();
    noteBiometricSensor();
  }, []);

  useEffect(() => {
    // Until the flag turns true, a change of network or of the Polkadot switch starts another
    // setup; after that, none does.
    if (!stateSetupProvider) setupAppController(network, isPolkadotEnabled, setStateSetupProvider);
  }, [stateSetupProvider, network, isPolkadotEnabled]);

  // The memo spares the context's readers a render when only the logo's state changes. React keeps
  // the setter the same, so it is no dependency.
  const context = useMemo(
    () => ({ stateSetupProvider, stateSetUpWallet, stateSetupContract, setStateSetUpWallet }),
    [stateSetupProvider, stateSetUpWallet, stateSetupContract],
  );

  return (
    <VYNContext.Provider value={context}>
      {isLogoShown ? <LogoAnimation isReady={stateSetupProvider} onDone={() => setIsLogoShown(false)} /> : children}
    </VYNContext.Provider>
  );
}
