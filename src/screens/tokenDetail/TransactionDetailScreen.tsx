/*
 * Renders one transfer from two route parameters: the tracked transaction and the asset it belongs
 * to. The transaction is matched by id against the store's list, so its status, hashes and fee
 * follow the store, while the asset stays as it was handed over. Amount, worth, fee and memo are
 * all worked out from that live copy; the last two come from hooks that may have to ask elsewhere
 * and then fill in by a later render. The rows for fee, memo and page are left out while their
 * value is undefined or empty.
 */
import { useRoute } from "@react-navigation/native";
import dayjs from "dayjs";
import { useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { transactionPage } from "~/chains/catalogue/transactionPage";
import { BigAmount } from "~/components/BigAmount";
import { RowContainer } from "~/components/containers";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { AppIcon } from "~/components/icons/AppIcon";
import { LinearGradientView } from "~/components/images/LinearGradientView";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { formatNumberic, formatRounded, toFiat } from "~/core/amounts";
import { transferWorth } from "~/core/balanceTexts";
import { isNonEVMChainId } from "~/core/chainIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useCardInk } from "~/features/balance/BalanceAccount";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { clipboard } from "~/platform/clipboard";
import { links } from "~/platform/links";
import { symbolSelector } from "~/store/config/selectors";
import { findTicker, lacksPrice } from "~/store/dashboard/assetValues";
import { chainsSelector } from "~/store/dashboard/selectors";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { OpenedAsset } from "./openedAsset";
import { StatusText } from "./StatusText";
import { timeOf } from "./transferTexts";
import { useMemoText } from "./useMemoText";
import { useTransactionFee } from "./useTransactionFee";

/** The transfer as it is now: one that is looked at while it is pending settles before one's eyes. */
function useLiveTransfer(opened: TrackedTransaction, { chainId, address }: OpenedAsset) {
  // Without a main wallet the address is "", and the lookup below still runs, since hooks may not
  // be skipped.
  const own = useSelector(mainWalletSelector)?.address ?? "";
  const transfers = useSelector((state: RootState) => reactiveTransactionSelector(state, own, chainId, address));
  // The id is what ties the two copies together. If the store's list does not hold it, the copy
  // from the route is shown, so the screen has a transfer in either case.
  return transfers.find(({ id }) => id === opened.id) ?? opened;
}

/** Everything that is known of one transfer. */
export default function TransactionDetailScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  // The state keeps the parameters of the first render, and no setter is taken, so later route
  // changes do not swap the transfer under the open screen.
  const [{ data, currency }] = useState(useRoute().params as { data: TrackedTransaction; currency: OpenedAsset });
  const live = useLiveTransfer(data, currency);
  const { from, to, value, status, hashes } = live;
  const { coin_id, token_id } = currency;
  // The store's ticker is preferred to the price that came with the asset, which is only the
  // fallback further down.
  const ticker = useSelector(({ contract }: RootState) => findTicker(contract.price, coin_id, token_id));
  const cashSymbol = useSelector(symbolSelector).toUpperCase();
  const chain = useSelector((state: RootState) =>
    chainsSelector(state).find(({ chainId }) => chainId === currency.chainId),
  );
  // The fee text ends in the chain's own coin, not in the asset's symbol: a token transfer on a
  // chain whose symbol is "bnb" reads "… BNB".
  const fee = useTransactionFee(live, chain?.symbol.toUpperCase() ?? "");
  // A transfer may have no hash yet. The "" then keeps the memo hook from asking, and it asks once
  // the live copy brings a hash, because the hash is among its effect's dependencies.
  const [hash = ""] = hashes;
  const memo = useMemoText(chain, { hash, from, to });
  const page = transactionPage(chain, hash);

  const ink = useCardInk();
  // The two families of chains are formatted differently here, and less tightly than in the
  // history list, where EVM amounts are cut to four decimals.
  const figure = isNonEVMChainId(currency.chainId) ? formatNumberic(value) : formatRounded(value, 9);
  const amount = `${figure} ${currency.symbol.toUpperCase()}`;
  const isOpen = useSelector(({ contract }: RootState) => lacksPrice(contract, coin_id, token_id));
  const price = (ticker ?? currency.price)?.price;
  // The dash needs both: the store reports the price as lacking, and neither ticker nor asset
  // carries one. With a price handed over by the asset, the worth is shown even while the store
  // has none.
  const cash = isOpen && price === undefined ? "–" : `${transferWorth(toFiat(value, price))} ${cashSymbol}`;
  const label = (key: TextIn<"transactionDetailScreen">) => t(`transactionDetailScreen.${key}`);
  return (
    <Page textLeft={label("leftTitle")}>
      <LinearGradientView>
        <BigAmount label={label("caption")} amount={amount} note={cash} color={ink} />
      </LinearGradientView>

      <Party label={label("from")} address={getCheckSumAddress(from, currency.chainId)} />
      <Party label={label("to")} address={getCheckSumAddress(to, currency.chainId)} />
      <DetailRow line label={label("time")}>
        {dayjs(timeOf(live)).format("HH:mm, DD/MM/YYYY")}
      </DetailRow>
      <DetailRow line label={label("status")}>
        <StatusText semiBold status={status} />
      </DetailRow>
      {fee !== undefined && (
        <DetailRow line label={label("gasfee")}>
          {fee}
        </DetailRow>
      )}
      {memo !== "" && (
        <View style={[styles.memo, { backgroundColor: colors.semanticLightYellow }]}>
          <TextVYN semiBold color={colors.textBlack}>
            {label("memo")}
          </TextVYN>
          <TextVYN color={colors.textBlack}>{memo}</TextVYN>
        </View>
      )}

      {page !== "" && (
        <RowContainer justifyContent="center" gap={16} paddingTop={24}>
          <Touchable role="link" small onPress={() => links.open(page)}>
            <TextVYN accented underline>
              {label("viewDetail")}
            </TextVYN>
          </Touchable>
          <CopyGlyph text={page} of={label("viewDetail")} />
        </RowContainer>
      )}
    </Page>
  );
}

/**
 * The glyph has no visible words, so `of` names for screen readers what is copied; `text` is what
 * goes to the clipboard.
 */
function CopyGlyph({ text, of }: { text: string; of: string }) {
  const { t } = useTranslation();
  const colors = useColors();
  const copy = () => {
    clipboard.write(text);
    showToast({ type: "success", text2: t("transactionDetailScreen.copied"), position: "bottom" });
  };
  // Padding widens the touch area to 14 + 16 + 14 = 44 points, and the equal negative margin takes
  // that back from the layout, so neighbours stay where a bare 16 point icon would leave them.
  // Change both numbers together.
  return (
    <Touchable
      aria-label={`${t("transactionDetailScreen.copyLabel")}: ${of}`}
      small
      onPress={copy}
      style={{ padding: 14, margin: -14 }}
    >
      <AppIcon name="content_copy-filled" size={16} color={colors.textSub} />
    </Touchable>
  );
}

/**
 * The same string is displayed and copied, so the clipboard gets the address in the form that
 * `getCheckSumAddress` gave the caller.
 */
function Party({ label, address }: { label: string; address: string }) {
  const { seperator } = useColors();
  return (
    <View style={[styles.party, { borderColor: seperator }]}>
      <FullAddress label={`${label}:`} right={<CopyGlyph text={address} of={label} />}>
        {address}
      </FullAddress>
    </View>
  );
}

const styles = createStyles({
  party: { paddingVertical: 12, borderBottomWidth: 1 },
  memo: { borderRadius: 8, paddingVertical: 12, paddingHorizontal: 12, marginTop: 10, gap: 4 },
});
