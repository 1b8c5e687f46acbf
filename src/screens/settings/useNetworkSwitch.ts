/*
 * Lets the network be switched from the settings, behind a hidden gesture. `tapVersion` counts
 * taps and sets `isOffered`, `ask` shows the two networks, and picking another one stores it and
 * restarts the app. The restart waits for work with the keys to finish, so that it does not cut
 * off something being signed or sent.
 */
import { useRef, useState } from "react";
import { useSelector } from "react-redux";
import type { Network } from "~/chains/catalogue/types";
import { showActionSheet } from "~/components/sheets/systemDialogs";
import { SHORT_TIME, showToast } from "~/components/toast/showToast";
import { sleeper } from "~/core/async";
import { untilSent } from "~/features/wallets/untilSent";
import { whenKeysAreIdle } from "~/keys/keyUse";
import { restart } from "~/platform/restart";
import { staticDispatch } from "~/store/access";
import { setNetworkAction } from "~/store/config/actions";
import { networkInAppSelector } from "~/store/config/selectors";

const networks: { label: string; network: Network }[] = [
  { label: "Mainet", network: "mainet" },
  { label: "Testnet", network: "testnet" },
];

/** For those who build and support the app: three taps on the version offer the test network. */
export function useNetworkSwitch() {
  const current = useSelector(networkInAppSelector);
  // A ref, since counting alone need not redraw anything.
  const taps = useRef(0);
  const [isOffered, setIsOffered] = useState(false);

  const tapVersion = () => {
    taps.current++;
    // Taps one and two end here. The third and every later one pass and show the toast again. The
    // count starts anew when the screen using this hook is mounted again.
    if (taps.current <= 2) return;
    setIsOffered(true);
    showToast({ text1: "Switch Network enabled", position: "bottom", visibilityTime: SHORT_TIME });
  };

  const choose = async (network: Network) => {
    // Picking the network already in use must not cost a restart.
    if (network === current) return;
    // Waits before the stored network changes, so that running work ends under the network it
    // began with.
    await untilSent(whenKeysAreIdle());
    staticDispatch(setNetworkAction(network));
    await sleeper(1000);
    // Every chain service is built for one network, once. What was confirmed meanwhile leaves first.
    await untilSent(whenKeysAreIdle());
    restart.app();
  };

  const ask = () =>
    showActionSheet({
      title: "Network",
      options: networks.map(({ label, network }) => ({ label, onPress: () => choose(network) })),
    });

  return { current, isOffered, tapVersion, ask };
}
