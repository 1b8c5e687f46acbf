/*
 * Puts a question with a checkbox into a sheet that the parent opens and closes through a ref. The
 * consent is kept inside the question, and only with the box ticked does the skip button reach
 * onSkip. Cancelling closes the sheet from here, whereas after a skip the closing is left to the
 * parent.
 */
import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";

type SkipWalletProps = { ref?: Ref<SheetHandle>; onSkip: () => void };

/** Lets the user skip the backup, once they have confirmed that they know the risk. */
export function SkipWalletModalRef({ ref, onSkip }: SkipWalletProps) {
  const { t } = useTranslation();
  // The parent's ref goes through useSheet and not straight to the Sheet, because this component
  // needs a way to close it as well.
  const { sheet, close } = useSheet(ref);
  return (
    <Sheet ref={sheet} label={t("securityWalletScreen.skipTitleModal")} swipeBody closesWithApp>
      <Question onSkip={onSkip} onCancel={close} />
    </Sheet>
  );
}

/**
 * Keeps the tick to itself, so a change of it renders only the question again and not the sheet
 * around it.
 */
function Question({ onSkip, onCancel }: { onSkip: () => void; onCancel: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [isAware, setIsAware] = useState(false);
  // The skip button does not look disabled while the box is empty; its handler stops at isAware
  // and the press has no effect.
  return (
    <View style={styles.body}>
      <SheetTitle>{t("securityWalletScreen.skipTitleModal")}</SheetTitle>
      <Touchable role="checkbox" aria-checked={isAware} onPress={() => setIsAware((now) => !now)} style={styles.aware}>
        <AppIcon
          name={isAware ? "check_box-round" : "check_box_outline_blank-round"}
          size={24}
          color={isAware ? colors.primary : colors.textSub}
        />
        <TextVYN flex={1}>{t("securityWalletScreen.descriptionModal")}</TextVYN>
      </Touchable>
      <RowContainer justifyContent="space-between">
        <Button half outline onClick={onCancel}>
          {t("securityWalletScreen.labelCancel")}
        </Button>
        <Button half primary onClick={() => isAware && onSkip()}>
          {t("securityWalletScreen.labelSkip")}
        </Button>
      </RowContainer>
    </View>
  );
}

/**
 * The minimum height is worked out once, when the module loads: a height of 800 gives 240. If the
 * content is shorter than that, space-between puts the spare room between title, checkbox and
 * buttons.
 */
const styles = createStyles({
  body: {
    minHeight: OS.Height * 0.3,
    justifyContent: "space-between",
    paddingHorizontal: 16,
    paddingTop: 8,
    paddingBottom: 16,
  },
  aware: { flexDirection: "row", gap: 12, paddingVertical: 16 },
});
