import { View } from "react-native";
import { darkColors } from "~/components/colors";
import { showToast } from "~/components/toast/showToast";
import { FixedColors } from "~/components/useColors";
import { checkIsAddressMultichain2 } from "~/core/addresses";
import { parseAddressFromQR } from "~/core/paymentRequest";
import { DeepLinkManager } from "~/features/links/deepLinks";
import { Scanner } from "~/features/scan/Scanner";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";

/** Reads the code that a dapp shows, or one with any other link to the app. Receivers are scanned by `ScanReceiver.tsx`. */
export default function ScanQRScreen() {
  const { t } = useTranslation();
  const follow = (text: string) => {
    if (DeepLinkManager.parse(text, { ignoreRedirect: true })) return;
    const isAddress = checkIsAddressMultichain2(parseAddressFromQR(text.trim()));
    const text2 = t(`wcSessionScreen.${isAddress ? "isAddress" : "noLinkInCode"}`);
    // Above the buttons of the screen that the scanner was opened from.
    showToast({ type: "error", bottomOffset: 152, text2, visibilityTime: 5000 });
  };
  return (
    // Beside a camera's picture everything else is dark, in every theme.
    <FixedColors.Provider value={darkColors}>
      <View style={{ flex: 1, backgroundColor: darkColors.mainBackground }}>
        <Scanner isPatient title={t("scanQRScreen.title")} onClose={NavigationService.goBack} onSuccess={follow} />
      </View>
    </FixedColors.Provider>
  );
}
