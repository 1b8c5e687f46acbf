import { useRef, useState } from "react";
import { useSelector } from "react-redux";
import type { Network } from "~/chains/catalogue/types";
import { showActionSheet } from "~/components/sheets/systemDialogs";
import { showToast } from "~/components/toast/showToast";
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
  const taps = useRef(0);
  const [isOffered, setIsOffered] = useState(false);

  const tapVersion = () => {
    taps.current++;
    if (taps.current <= 2) return;
    setIsOffered(true);
    showToast({ text1: "Switch Network enabled", position: "bottom", bottomOffset: 70, visibilityTime: 1000 });
  };

  const choose = (network: Network) => {
    if (network === current) return;
    staticDispatch(setNetworkAction(network));
    // Every chain service is built for one network, once.
    setTimeout(restart.app, 1000);
  };

  const ask = () =>
    showActionSheet({
      title: "Network",
      options: networks.map(({ label, network }) => ({ label, onPress: () => choose(network) })),
    });

  return { current, isOffered, tapVersion, ask };
}
