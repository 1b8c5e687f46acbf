import { useMemo } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import first from "~/assets/animations/badge-1.json";
import second from "~/assets/animations/badge-2.json";
import third from "~/assets/animations/badge-3.json";
import { Animation } from "~/components/Animation";
import { createStyles } from "~/components/styles";
import { trustedApplicationSelector } from "~/store/settingAccount/selectors";
import type { RootState } from "~/store/types";
import { securityLevel } from "~/store/wallet/safety";
import { mainWalletSelector } from "~/store/wallet/selectors";

const animations = [first, second, third];

/** The warning on the Setting tab, for as long as the main wallet is not secured. */
export function SecurityBadge() {
  const wallet = useSelector(mainWalletSelector);
  const trusted = useSelector((state: RootState) => trustedApplicationSelector(state, wallet?.address ?? "")).length;
  const level = useMemo(() => securityLevel(wallet, trusted), [wallet, trusted]);
  const animation = level && animations[level - 1];
  if (!animation) return null;
  return (
    <View style={styles.badge} pointerEvents="none">
      <Animation key={level} source={animation} loop style={styles.animation} />
    </View>
  );
}

const styles = createStyles({
  badge: { position: "absolute", top: -15, right: -12, zIndex: 1 },
  animation: { width: 30, height: 30 },
});
