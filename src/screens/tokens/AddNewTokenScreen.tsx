/*
 * Lets the user pick a chain and enter a token's address, then looks the token up and offers to
 * add it. `useTokenLookup` drives the screen: it yields the token, the verdict of the trust check
 * and any fault, and the button stays disabled until token and verdict are both there. A verdict
 * of false opens a warning, which the user may accept and go on. Adding registers the token, shows
 * it and returns to the dashboard.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { Button } from "~/components/Button";
import { Caution } from "~/components/Caution";
import { RowContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { ChainField } from "~/features/tokens/ChainField";
import { findLogo } from "~/features/tokens/marketLogos";
import { registerToken, showToken } from "~/features/tokens/registerToken";
import { useTranslation } from "~/i18n";
import { getMixpanelAddress, MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { chainsEvmSelector, chainsSelector } from "~/store/dashboard/selectors";
import { WarningPopupRef } from "./UnknownTokenWarning";
import { useTokenLookup } from "./useTokenLookup";

/** Adds a token that no list knows, by its address. */
export default function AddNewTokenScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const [first] = useSelector(chainsSelector);
  const all = useSelector(chainsEvmSelector);
  // Cardano and Polkadot are taken out although the selector's name speaks of EVM chains. The memo
  // keeps the array the same between renders until the store's list changes.
  const chains = useMemo(() => all.filter(({ type }) => type !== "cardano" && type !== "polkadot"), [all]);
  // The first chain of the store is only the starting value; later changes to the store's list do
  // not move the user's choice.
  const [chain, setChain] = useState<ChainRecord | undefined>(first);
  const [address, setAddress] = useState("");
  const [isDeclined, setIsDeclined] = useState(false);
  // Only the lookup gets the trimmed address; the field keeps what was typed. Pasted blanks around
  // an address therefore do no harm, and the field does not change under the cursor.
  const { token, isTrusted, isLooking, fault } = useTokenLookup(address.trim(), chain);
  /** The token can be added only after the check that may warn of it. */
  const isChecking = token !== undefined && isTrusted === undefined;
  const warning = useRef<SheetHandle>(null);

  // The comparison with false is strict because undefined means that no verdict has come yet. The
  // effect depends on the verdict alone, so other renders, such as those from typing, do not open
  // the sheet again.
  useEffect(() => {
    if (isTrusted === false) warning.current?.showModal();
  }, [isTrusted]);

  // Declining also empties the field, so the refused address does not stay there to be looked up
  // again.
  const answer = (isAccepted: boolean) => {
    setIsDeclined(!isAccepted);
    if (!isAccepted) setAddress("");
  };

  const add = () => {
    // The button is disabled without a token, but `chain` may be undefined too, when the store's
    // list of chains is empty; the check also narrows both types for the calls below.
    if (!token || !chain) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.ImportNewToken, {
      chainId: chain.chainId,
      asset: getMixpanelAddress(chain.chainId, token.address),
      assetSymbol: token.symbol,
      assetDecimal: token.decimal,
    });
    // The token is registered before it is shown, the same order that `bringToken` keeps. The logo
    // search is started without waiting, and the reset then leaves no way back to the filled form.
    registerToken(token, chain);
    showToken(token.id, chain);
    findLogo(token.symbol);
    NavigationService.reset(Screen_Name.DashBoard);
  };

  // The button waits out the trust check as well as the lookup: a token that has been found but
  // has no verdict yet keeps it disabled and the spinner turning.
  return (
    <Page
      footer={
        <Button primary block disabled={!token || isChecking || isDeclined} onClick={add}>
          {t("addTokenScreen.buttonTitle")}
        </Button>
      }
    >
      <TextVYN heading="h3" bold>
        {t("addTokenScreen.title")}
      </TextVYN>
      <View style={styles.note}>
        <Caution>{t("addTokenScreen.caption")}</Caution>
      </View>
      <ChainField chains={chains} chain={chain} onChange={setChain} />
      <TextField
        noFlex
        title={t("addTokenScreen.addressPlaceHolder")}
        placeholder={t("addTokenScreen.addressPlaceHolder")}
        value={address}
        onChangeText={setAddress}
        autoCapitalize="none"
        autoCorrect={false}
        error={fault !== undefined}
        // Always one, so that its line is kept free.
        errorMessage={t(`addTokenScreen.${fault ?? "errorFormatMessage"}`)}
        rightComponent={(isLooking || isChecking) && <ActivityIndicator size="small" color={colors.textSub} />}
      />
      <RowContainer gap={12} alignItems="flex-start">
        <Fact label={t("addTokenScreen.symboldPlaceHolder")}>{token?.symbol}</Fact>
        <Fact label={t("addTokenScreen.decimalPlaceHolder")}>{token && String(token.decimal)}</Fact>
      </RowContainer>
      <WarningPopupRef ref={warning} onEffect={answer} />
    </Page>
  );
}

/** What the token says of itself: to read, not to change. */
const Fact = ({ label, children }: { label: string; children?: string }) => (
  <View style={styles.fact}>
    <TextVYN typo="caption" sub>
      {label}
    </TextVYN>
    <TextVYN semiBold numberOfLines={1}>
      {children ?? "–"}
    </TextVYN>
  </View>
);

const styles = createStyles({
  note: { marginVertical: 16 },
  fact: { flex: 1, paddingHorizontal: 12, paddingTop: 16 },
});
