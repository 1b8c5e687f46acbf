import type { ReactNode } from "react";
import { View } from "react-native";
import { useTranslation } from "~/i18n";
import { Button } from "./Button";
import { AppIcon } from "./icons/AppIcon";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

type StatusCardProps = {
  /** Whether it worked. */
  isGood?: boolean;
  children: string;
  onDone: () => void;
};

/** The words of a popup that says how a transaction ended. */
export function StatusCard({ isGood, children, onDone }: StatusCardProps) {
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <>
      <TextVYN typo="title" large role="alert">
        {t(isGood ? "sendTokenScreen.popupTitleSuccess" : "sendTokenScreen.popupTitleFailed")}
      </TextVYN>
      <AppIcon
        name={isGood ? "check_circle-round" : "error-round"}
        size={32}
        color={isGood ? colors.sematicGreen : colors.sematicRed}
      />
      <TextVYN textAlign="center">{children}</TextVYN>
      <Button primary block small onClick={onDone}>
        {t("sendTokenScreen.done")}
      </Button>
    </>
  );
}

/** What such a popup stands on. */
export function PopupCard({ hidden, children }: { hidden?: boolean; children: ReactNode }) {
  const { mainBackground } = useColors();
  return <View style={[styles.card, !hidden && { backgroundColor: mainBackground }]}>{children}</View>;
}

const styles = createStyles({
  card: {
    width: "80%",
    maxWidth: 300,
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    borderRadius: 16,
    padding: 24,
  },
});
