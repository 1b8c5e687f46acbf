import { useRef } from "react";
import { Pressable } from "react-native";
import { useSelector } from "react-redux";
import { SSafeAreaView, SScrollView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { getDefaultNameWallet } from "~/platform/device/os";
import { languageSelector } from "~/store/config/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { BalanceAccount } from "../wallets/BalanceAccount";
import { ChooseMainWalletModalRef } from "../wallets/ChooseMainWalletModalRef";
import { WalletAvatar } from "../wallets/WalletAvatar";

/** The Wallet tab. */
export default function NewDashBoardScreen() {
  const colors = useColors();
  const language = useSelector(languageSelector);
  const wallet = useSelector(mainWalletSelector);
  const switcher = useRef<SheetHandle>(null);
  return (
    <SSafeAreaView edges={["top"]} marginBottom={0}>
      <StatusBarVYN />
      <SScrollView contentContainerStyle={styles.body}>
        <Pressable
          accessibilityRole="button"
          onPress={() => switcher.current?.showModal()}
          style={({ pressed }) => [styles.wallet, pressed && styles.pressed]}
        >
          <WalletAvatar address={wallet?.address ?? ""} size={44} radius={8} />
          <TextVYN typo="title" medium numberOfLines={1} flexShrink={1}>
            {wallet?.name || getDefaultNameWallet(language)}
          </TextVYN>
          <AppIcon name="arrow_drop_down-round" size={24} color={colors.text} />
        </Pressable>
        <BalanceAccount type="dashboard" />
      </SScrollView>
      <ChooseMainWalletModalRef ref={switcher} />
    </SSafeAreaView>
  );
}

const styles = createStyles({
  body: { gap: 16, padding: 16 },
  wallet: { flexDirection: "row", alignItems: "center", gap: 12 },
  pressed: { opacity: 0.5 },
});
