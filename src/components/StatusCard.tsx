/*
 * Lays out a result: title, icon, the caller's own words and one button that calls `onDone`. It
 * returns a fragment, so the parent decides on the frame and the spacing. The title has the alert
 * role, so screen readers announce the outcome.
 */
import { useTranslation } from "~/i18n";
import { Button } from "./Button";
import { AppIcon } from "./icons/AppIcon";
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
  // Title, icon and colour all hang on `isGood`. Left out, it counts as a failure.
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
