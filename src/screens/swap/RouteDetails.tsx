import { type ReactNode, useEffect, useRef, useState } from "react";
import { Animated } from "react-native";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { glide } from "~/components/motion";
import { SwitchMark } from "~/components/SwitchMark";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { ShownRoute } from "~/features/swap/types";
import { useTranslation } from "~/i18n";
import { MarketName } from "./MarketName";
import { BestRoute } from "./RouteList";
import { feeText, rateText } from "./routeTexts";
import type { SwapSettings } from "./SwapSettings";

type RouteDetailsProps = {
  route: ShownRoute;
  isBest: boolean;
  from: TokenListToken;
  to: TokenListToken;
  coin?: TokenListToken;
  settings: SwapSettings;
  onRoutes: () => void;
  onSettings: () => void;
  /** Not there where the chain has no protection. */
  onProtect?: (isProtected: boolean) => void;
};

/** How the shown amount comes about, and the ways to change that. */
export function RouteDetails({ route, isBest, from, to, coin, settings, ...press }: RouteDetailsProps) {
  const { t } = useTranslation();
  const { onProtect } = press;
  const [isInverted, setIsInverted] = useState(false);
  const shown = useRef(new Animated.Value(0)).current;
  useEffect(() => glide(shown, { toValue: 1, duration: 300 }).start(), [shown]);
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [16, 0] });

  return (
    <Animated.View style={{ opacity: shown, transform: [{ translateY }] }}>
      <Row label={t("aggSwapScreen.labelProvider")} onPress={press.onRoutes} opens>
        {isBest && <BestRoute />}
        <MarketName route={route} />
      </Row>
      <Row label={t("aggSwapScreen.labelRate")} onPress={() => setIsInverted(!isInverted)}>
        <Figure>{rateText(route, { from: from.symbol, to: to.symbol }, isInverted)}</Figure>
      </Row>
      <Row label={t("aggSwapScreen.labelEstFee")}>
        <Figure>{feeText(route.wholeFee, route.feeUsd, coin)}</Figure>
      </Row>
      <Row label={t("aggSwapScreen.labelSlippage")} onPress={press.onSettings} opens>
        <Figure>{`${settings.slippage}%`}</Figure>
      </Row>
      {onProtect && (
        <Row label={t("aggSwapScreen.labelProtectedMev")} isOn={settings.mev} onPress={() => onProtect(!settings.mev)}>
          <SwitchMark isOn={settings.mev} />
        </Row>
      )}
    </Animated.View>
  );
}

const Figure = ({ children }: { children: string }) => (
  <TextVYN textAlign="right" flexShrink={1}>
    {children}
  </TextVYN>
);

type RowProps = {
  label: string;
  children: ReactNode;
  /** For what is on or off. */
  isOn?: boolean;
  /** A press opens something. */
  opens?: boolean;
  onPress?: () => void;
};

function Row({ label, children, isOn, opens, onPress }: RowProps) {
  const { textSub } = useColors();
  return (
    <Touchable
      role={onPress && (isOn === undefined ? "button" : "switch")}
      aria-checked={isOn}
      disabled={!onPress}
      focusable={Boolean(onPress)}
      onPress={onPress}
      style={styles.row}
    >
      <TextVYN sub flexShrink={0}>
        {label}
      </TextVYN>
      <RowContainer gap={6} flexShrink={1}>
        {children}
        {opens && <AppIcon name="chevron_right-round" size={20} color={textSub} />}
      </RowContainer>
    </Touchable>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", justifyContent: "space-between", gap: 8, minHeight: 44 },
});
