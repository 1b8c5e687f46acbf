import type { ComponentProps } from "react";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { Ionicon } from "~/components/icons/Ionicon";
import { createStyles } from "~/components/styles";
import { TextVYN, type TextVYNProps } from "~/components/TextVYN";
import { AroundTouchable, Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { staticDispatch } from "~/store/access";
import { setShowBalance } from "~/store/security/actions";
import { securitySelector } from "~/store/security/selectors";

/** Hides or shows every balance of the app. */
const toggleBalances = () => staticDispatch(setShowBalance());

/** Whether balances show now: an open eye, or a closed one. */
export function BalanceEye({ color }: { color?: string }) {
  const { t } = useTranslation();
  const { showBalance } = useSelector(securitySelector);
  const colors = useColors();
  const ink = color ?? colors.text;
  return (
    <Touchable
      role="switch"
      aria-checked={showBalance}
      aria-label={t("balancesShown")}
      small
      onPress={toggleBalances}
      style={styles.eye}
    >
      {showBalance ? (
        <AppIcon name="remove_red_eye-filled" size={20} color={ink} />
      ) : (
        <Ionicon name="eye-off" size={18} color={ink} />
      )}
    </Touchable>
  );
}

/** Lets a finger hit the eye by all that stands around it. */
export const AroundEye = (props: ComponentProps<typeof AroundTouchable>) => (
  <AroundTouchable {...props} onPress={toggleBalances} />
);

type BalanceTextProps = TextVYNProps & {
  /** Stands there while balances are hidden. */
  hideContent?: string;
  disableClick?: boolean;
  showIcon?: boolean;
};

/** A balance that anyone may be looking at: one tap hides all of them, another one brings them back. */
export function BalanceText({ children, hideContent = "****", disableClick, showIcon, ...text }: BalanceTextProps) {
  const { showBalance } = useSelector(securitySelector);
  return (
    <AroundEye disabled={disableClick} style={styles.row}>
      <TextVYN numberOfLines={1} flexShrink={1} {...text}>
        {showBalance ? children : hideContent}
      </TextVYN>
      {showIcon && <BalanceEye color={text.color} />}
    </AroundEye>
  );
}

const styles = createStyles({
  eye: { width: 20, alignItems: "center" },
  row: { flexDirection: "row", alignItems: "center", gap: 8, flexShrink: 1 },
});
