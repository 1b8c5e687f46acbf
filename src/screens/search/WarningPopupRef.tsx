/*
 * Asks in a centred card whether to go on with a token and reports the answer through onEffect.
 * Cancel gives false, while the other button and a dismissal give true.
 */
import type { Ref } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

/**
 * Since a dismissal also gives true, the caller cannot tell it from a press on the confirming
 * button.
 */
type WarningPopupRefProps = { ref?: Ref<SheetHandle>; onEffect: (accepted: boolean) => void };

/** No public list knows the token. Whoever taps beside the question has read it, and goes on. */
export function WarningPopupRef({ ref, onEffect }: WarningPopupRefProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { sheet, close } = useSheet(ref);
  // The outer call fixes the answer while rendering and returns the press handler; calling close
  // directly in onClick would run it during the render. The sheet is told to close before the
  // caller hears the answer.
  const answer = (isAccepted: boolean) => () => {
    close();
    onEffect(isAccepted);
  };
  return (
    <Sheet
      ref={sheet}
      placement="center"
      closesWithApp
      label={t("addTokenScreen.warning")}
      onDismiss={() => onEffect(true)}
    >
      <View style={[styles.card, { backgroundColor: colors.mainBackground }]}>
        <AppIcon name="error_outline-round" size={40} color={colors.sematicRed} />
        <TextVYN typo="title" large bold role="heading">
          {t("addTokenScreen.warning")}
        </TextVYN>
        <TextVYN textAlign="center">{t("addTokenScreen.warningCaption")}</TextVYN>
        <RowContainer justifyContent="space-between" gap={12}>
          <Button outline half small onClick={answer(false)}>
            {t("addTokenScreen.cancel")}
          </Button>
          <Button primary half small onClick={answer(true)}>
            {t("addTokenScreen.done")}
          </Button>
        </RowContainer>
      </View>
    </Sheet>
  );
}

/**
 * In a parent 360 wide the card takes about 310; from about 396 on, maxWidth holds it at 340.
 */
const styles = createStyles({
  card: {
    width: "86%",
    maxWidth: 340,
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    borderRadius: 16,
    padding: 24,
  },
});
