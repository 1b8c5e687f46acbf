/*
 * Two full-screen covers for the making of a wallet: one that plays while it runs, one for when it
 * failed. Neither knows about the work itself; the caller decides which to draw and passes in what
 * a retry does.
 */
import { StyleSheet, View } from "react-native";
import creation from "~/assets/animations/wallet-creation.json";
import { Animation } from "~/components/Animation";
import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { LightLook } from "~/components/LightLook";
import { PicturePage } from "~/components/PicturePage";
import { useBack } from "~/components/sheets/useBack";
import { useTranslation } from "~/i18n";

/**
 * Defined once outside, so the back handler is the same function at each drawing.
 */
const stay = () => {};

/** While the keys are made. */
export function CreationRuns() {
  const { t } = useTranslation();
  // Takes the back action and does nothing with it, so the user cannot leave halfway.
  useBack(true, stay);
  return (
    <View style={styles.cover}>
      <PicturePage
        picture={<Animation source={creation} loop style={styles.animation} />}
        title={t("startScreen.initWalletLabel")}
      />
    </View>
  );
}

/**
 * The retry button is the only action it offers.
 */
export function CreationFailed({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <LightLook>
      <View style={styles.cover}>
        <PicturePage
          picture={AppImages.initWalletFail}
          title={t("startScreen.labelGenWalletFail")}
          text={t("startScreen.descriptionGenWalletFail")}
        >
          <Button primary block onClick={onRetry}>
            {t("startScreen.labelTryAgain")}
          </Button>
        </PicturePage>
      </View>
    </LightLook>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, zIndex: 100001 }, // over the header
  animation: { width: 256, height: 256 },
});
