import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import type { MarketType } from "~/chains/catalogue/swapMarkets";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { DetailRow } from "~/components/DetailRow";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatNumberic } from "~/core/amounts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { SwapQuote } from "~/features/swap/types";
import { useTranslation } from "~/i18n";
import { MarketName } from "./MarketName";
import { feeText, received } from "./routeTexts";

export interface RouteListHandle {
  /** With the route in use. */
  showModal(route: SwapQuote): void;
  closeModal(): void;
}

type AggreagatorModalProps = {
  ref?: Ref<RouteListHandle>;
  /** Best first. */
  data: SwapQuote[];
  /** What the routes lead to. */
  token?: TokenListToken;
  nativeToken?: TokenListToken;
  onConfirm: (route: SwapQuote) => void;
};

/** What each market offers. Leaving it by any way but "Done" changes nothing. */
export function AggreagatorModal({ ref, data, onConfirm, ...tokens }: AggreagatorModalProps) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const [selected, setSelected] = useState<MarketType>();
  const close = () => sheet.current?.closeModal();
  useImperativeHandle(ref, () => ({
    showModal({ type }) {
      setSelected(type);
      sheet.current?.showModal();
    },
    closeModal: close,
  }));

  const isEmpty = !data.length;
  useEffect(() => {
    if (isEmpty) sheet.current?.closeModal();
  }, [isEmpty]);

  const confirm = () => {
    const route = data.find(({ type }) => type === selected);
    if (route) onConfirm(route);
    close();
  };
  return (
    <Sheet ref={sheet} closesWithApp label={t("aggSwapScreen.labelProvider")}>
      <View style={styles.body}>
        <SheetTitle>{t("aggSwapScreen.labelProvider")}</SheetTitle>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.list}>
          {data.map((route, at) => (
            <Route
              key={route.type}
              {...tokens}
              route={route}
              isBest={at === 0}
              isSelected={route.type === selected}
              onPress={() => setSelected(route.type)}
            />
          ))}
        </ScrollView>
        <Button primary block onClick={confirm}>
          {t("sendTokenScreen.done")}
        </Button>
      </View>
    </Sheet>
  );
}

type RouteProps = Pick<AggreagatorModalProps, "token" | "nativeToken"> & {
  route: SwapQuote;
  isBest: boolean;
  isSelected: boolean;
  onPress: () => void;
};

function Route({ route, token, nativeToken, isBest, isSelected, onPress }: RouteProps) {
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <Touchable
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.route, { borderColor: isSelected ? colors.primary : colors.seperator }]}
    >
      <RowContainer justifyContent="space-between" gap={8}>
        <MarketName route={route} />
        {isBest && <BestRoute />}
      </RowContainer>
      <RowContainer justifyContent="space-between" gap={8}>
        <TextVYN typo="title" large bold flexShrink={1} numberOfLines={1}>
          {token && `${formatNumberic(received(route, token))} ${token.symbol.toUpperCase()}`}
        </TextVYN>
        {Number(route.feeUsd) > 0 && <TextVYN sub>{`($${route.feeUsd})`}</TextVYN>}
      </RowContainer>
      {isSelected && (
        <View>
          <TextVYN typo="caption" semiBold>
            {t("aggSwapScreen.labelFeeDetail")}
          </TextVYN>
          <DetailRow quiet label={t("aggSwapScreen.labelNetworkFee")}>
            {feeText(route.estimatedGas, route.feeUsd, nativeToken)}
          </DetailRow>
          <DetailRow quiet label={t("aggSwapScreen.labelBridgeFee")}>
            {`0 ${nativeToken?.symbol ?? ""}`}
          </DetailRow>
        </View>
      )}
    </Touchable>
  );
}

export function BestRoute() {
  const { t } = useTranslation();
  const { green16, textBlack } = useColors();
  return (
    <View style={[styles.badge, { backgroundColor: green16 }]}>
      <TextVYN typo="caption" semiBold color={textBlack} numberOfLines={1}>
        {t("aggSwapScreen.labelBestRoute")}
      </TextVYN>
    </View>
  );
}

const styles = createStyles({
  body: { flexShrink: 1, gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  list: { gap: 12 },
  route: { borderWidth: 1, borderRadius: 16, padding: 16, gap: 8 },
  badge: { borderRadius: 12, paddingHorizontal: 8, paddingVertical: 2 },
});
