/*
 * Renders a sheet that its parent opens through the handle it passes as ref; the dashboard does so
 * from the header's left action. It holds the wallet list and, below it, a button that leads to
 * the settings. The list's action callback and the button both end in the close function that
 * useSheet returns.
 */
import type { Ref } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { WalletManagentment } from "~/features/wallets/WalletList";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

/** The wallet switcher of the Wallet tab. */
export function ChooseMainWalletModalRef({ ref }: { ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const colors = useColors();
  const { sheet, close } = useSheet(ref);

  return (
    <Sheet ref={sheet} label={t("chooseWalletScreen.headerTitle")} closesWithApp>
      <View style={[styles.list, { borderColor: colors.seperator }]}>
        <WalletManagentment onAction={close} />
      </View>
      <Button
        transparent
        block
        onClick={() => {
          // Setting lies inside DashBoard, so it is named as a nested target.
          NavigationService.navigate(Screen_Name.DashBoard, { screen: "Setting" });
          close();
        }}
      >
        {t("dashboardScreen.settingLabel")}
      </Button>
    </Sheet>
  );
}

/**
 * On a screen 700 high the list takes between 300 and 420, whatever the number of wallets.
 */
const styles = createStyles({
  list: {
    minHeight: (OS.Height * 3) / 7,
    maxHeight: OS.Height * 0.6,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
});
