import { useRef, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { CircleTimer } from "~/components/CircleTimer";
import { RowContainer, SScrollView } from "~/components/containers";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useHideModal } from "~/components/useHideModal";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import { AmountTokenInput } from "./AmountCard";
import { ConfirmModal } from "./ConfirmSwap";
import { StatusTransactionPopupRef } from "./Outcome";
import { RouteDetails } from "./RouteDetails";
import { AggreagatorModal, type RouteListHandle } from "./RouteList";
import { FRESH } from "./refreshQuotes";
import { rateText, received, worthText } from "./routeTexts";
import { SelectChainModal } from "./SelectChain";
import { SelectTokenModal } from "./SelectToken";
import { ConfigureModal } from "./SwapSettings";
import { useSwap } from "./useSwap";

/** Swaps one token of a chain for another one, by the best of several markets or by the one that the user chooses. */
export function AggreagtorSwapScreen() {
  const { t } = useTranslation();
  const swap = useSwap();
  const { form, routes, shownRoute, hasAmount, fault, coin, isExecuting } = swap;
  const { chainId, from, to, settings } = form;
  const { isLoading } = routes;
  const [isInverted, setIsInverted] = useState(false);
  useHideModal();

  const sheets = {
    chains: useRef<SheetHandle>(null),
    from: useRef<SheetHandle>(null),
    to: useRef<SheetHandle>(null),
    settings: useRef<SheetHandle>(null),
    routes: useRef<RouteListHandle>(null),
  };
  const open = (sheet: Exclude<keyof typeof sheets, "routes">) => () => sheets[sheet].current?.showModal();

  /** The route for the amount, not only for the rate. */
  const route = hasAmount && !fault ? shownRoute : undefined;
  const runTimer = !isLoading;
  const hasNoRoute = hasAmount && !fault && !isLoading && !shownRoute;
  const label = () => {
    if (isExecuting) return t("aggSwapScreen.labelExcuting");
    if (fault && fault !== "decimals") return t("evmSwapScreen.insufficientFund");
    if (isLoading && hasAmount) return t("aggSwapScreen.labelLoading");
    return t(`aggSwapScreen.${hasNoRoute ? "labelNoRoute" : "labelSwapNow"}`);
  };
  /** Why the button cannot be pressed, where its label does not say all. */
  const reason = () => {
    if (fault === "noGas") return t("evmSwapScreen.insufficientGas", { nativeSymbol: coin?.symbol ?? "" });
    if (fault === "decimals" && from)
      return t("sendTokenScreen.errorMessageDecimals", { symbol: from.symbol.toUpperCase(), decimals: from.decimals });
    return hasNoRoute ? t("evmSwapScreen.invalidSwapDervivedOrSwapState") : undefined;
  };

  return (
    <SScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
      <View style={styles.cards}>
        <AmountTokenInput
          label={t("aggSwapScreen.labelFrom")}
          chainId={chainId}
          onSelectChain={open("chains")}
          token={from}
          onSelectToken={open("from")}
          balance={swap.balanceOf(from)}
          value={form.amount}
          onChangeInAmount={form.type}
          onSetMax={swap.takeMost}
          isLoading={isExecuting}
          amountUsdt={route && worthText(route.amountInUsd)}
        />
        <AmountTokenInput
          label={t("aggSwapScreen.labelTo")}
          chainId={chainId}
          onSelectChain={open("chains")}
          token={to}
          onSelectToken={open("to")}
          balance={swap.balanceOf(to)}
          value={route && to && formatNumbericWithDecimals(received(route, to), 8)}
          isLoading={isExecuting}
          amountUsdt={route && worthText(route.amountOutUsd)}
          onSwitch={form.turnRound}
        >
          {shownRoute && from && to && (
            <RowContainer gap={8} flexShrink={1}>
              <View style={styles.timer}>
                <CircleTimer key={routes.since} run={runTimer} duration={FRESH} />
              </View>
              {!route && (
                <Touchable small onPress={() => setIsInverted(!isInverted)}>
                  <TextVYN sub>{rateText(shownRoute, { from: from.symbol, to: to.symbol }, isInverted)}</TextVYN>
                </Touchable>
              )}
            </RowContainer>
          )}
        </AmountTokenInput>
      </View>

      <Button
        primary
        block
        disabled={!swap.isReady}
        loading={isExecuting || (isLoading && hasAmount)}
        onClick={swap.ask}
      >
        {label()}
      </Button>
      {reason() && (
        <TextVYN sub textAlign="center" role="status">
          {reason()}
        </TextVYN>
      )}

      {route && from && to && (
        <RouteDetails
          route={route}
          isBest={route.type === routes.routes[0]?.type}
          from={from}
          to={to}
          coin={coin}
          settings={settings}
          onRoutes={() => sheets.routes.current?.showModal(route)}
          onSettings={open("settings")}
          onProtect={swap.canProtect ? (isProtected) => form.configure({ mev: isProtected }) : undefined}
        />
      )}

      <SelectChainModal ref={sheets.chains} selectedChain={chainId} onSelect={form.chooseChain} />
      <SelectTokenModal
        ref={sheets.from}
        title={t("evmSwapScreen.youPay")}
        chainId={chainId}
        selectedToken={from?.address}
        onSelect={form.chooseFrom}
      />
      <SelectTokenModal
        ref={sheets.to}
        title={t("evmSwapScreen.youGet")}
        chainId={chainId}
        selectedToken={to?.address}
        onSelect={form.chooseTo}
      />
      <AggreagatorModal
        ref={sheets.routes}
        data={routes.routes}
        token={to}
        nativeToken={coin}
        onConfirm={routes.choose}
      />
      <ConfigureModal ref={sheets.settings} {...settings} onSave={form.configure} />
      <ConfirmModal ref={swap.confirmation} nativeToken={coin} onConfirm={swap.confirm} onCancel={swap.cancel} />
      <StatusTransactionPopupRef
        ref={swap.outcome}
        status={swap.end?.isDone ?? false}
        isSwapTransaction
        allowed={swap.end?.stillAllowed}
        lacksProtection={swap.end?.lacksProtection}
      />
      {swap.proofSheet}
    </SScrollView>
  );
}

const styles = createStyles({
  body: { flexGrow: 1, gap: 16, paddingHorizontal: MARGIN, paddingTop: 16, paddingBottom: 24 },
  cards: { gap: 8 },
  // Around the ring its picture is empty. With that the card would grow, and move the button, when the first rate arrives.
  timer: { margin: -5 },
});
