/*
 * Shows the token approvals of the main wallet and lets them be withdrawn one by one. Opening the
 * screen dispatches a fetch, and its records, progress and failure come back through the store. A
 * press on a row passes the record, with the shown symbol and the owner added, to the confirmation
 * sheet, which hands it to revokeApproval. While a withdrawal runs, its row has a spinner in place
 * of the button, so it cannot be started there again.
 */
import { useEffect, useRef, useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { List } from "~/components/List";
import { Notice } from "~/components/Notice";
import { SkeletonRows } from "~/components/SkeletonRows";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress, formatDisplayLongText } from "~/core/addresses";
import { formatBigNumber, formatNumbericWithDecimals } from "~/core/amounts";
import { ChainId } from "~/core/chainIds";
import { revocations, revokeApproval, type ShownAllowance } from "~/features/revoke/revokeApproval";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { WithChainLogo } from "~/features/tokens/WithChainLogo";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { evmHistoryApi } from "~/services/evmHistoryApi";
import { staticDispatch } from "~/store/access";
import { fetchAllowances } from "~/store/revoke/actions";
import { allowancesSelector, failedAllowancesSelector, isFetchingAllowancesSelector } from "~/store/revoke/selectors";
import type { AllowanceRecord } from "~/store/revoke/state";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { ConfirmRevokeModalRef } from "./ConfirmRevoke";
import { contractListByChainId } from "./knownSpenders";
import { useTokenOfRecord } from "./useTokenOfRecord";

/**
 * Needs nothing from the screen, so the same function serves the first load, both retries and
 * pulling to refresh.
 */
const search = () => staticDispatch(fetchAllowances());

/** Who may draw the main wallet's tokens, with a way to end it. */
export function RevokeSmartContractScreen() {
  const { t } = useTranslation();
  const owner = useSelector(mainWalletSelector)?.address ?? "";
  const records = useSelector(allowancesSelector);
  const isLoading = useSelector(isFetchingAllowancesSelector);
  const hasFailed = useSelector(failedAllowancesSelector);
  // Asked for each row with the owner added, because an AllowanceRecord has none. It is also the
  // list's extraData: a withdrawal can start without a change to the records array, and the rows
  // would then not be drawn again.
  const isRunning = revocations.useRunning();
  const [chosen, setChosen] = useState<ShownAllowance>();
  const sheet = useRef<SheetHandle>(null);
  useEffect(search, []);

  // The record goes into state as the sheet opens, so the facts and the confirmation are about
  // this row. It is a copy made at the press: a fetch that replaces the list meanwhile does not
  // change what is being confirmed.
  const choose = (record: ShownAllowance) => {
    setChosen(record);
    sheet.current?.showModal();
  };
  // Stands in for an empty list. Loading comes before failure, and the text that there are no
  // allowances is left for when the store reports neither. If a search fails while records are
  // there, the notice above them tells of it instead.
  const nothing = isLoading ? (
    <SkeletonRows />
  ) : hasFailed ? (
    <ErrorState onRetry={search} needs={evmHistoryApi.neededKey(ChainId.ETH)} />
  ) : (
    <EmptyState picture={AppImages.onboarding.first}>{t("revokeSmartContractScreen.noAllowances")}</EmptyState>
  );
  return (
    <>
      <List
        data={records}
        extraData={isRunning}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <Allowance
            record={item}
            isPending={isRunning({ ...item, owner })}
            onPress={(record) => choose({ ...record, owner })}
          />
        )}
        ListHeaderComponent={
          hasFailed && records.length > 0 ? (
            <View style={styles.notice}>
              <Notice onRetry={search}>{t("revokeSmartContractScreen.incomplete")}</Notice>
            </View>
          ) : undefined
        }
        ListEmptyComponent={nothing}
        onRefresh={search}
      />
      <ConfirmRevokeModalRef ref={sheet} item={chosen} onConfirm={revokeApproval} />
    </>
  );
}

type AllowanceProps = {
  record: AllowanceRecord;
  isPending: boolean;
  /** Gets the record with the symbol that was shown. */
  onPress: (record: AllowanceRecord) => void;
};

function Allowance({ record, isPending, onPress }: AllowanceProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const token = useTokenOfRecord(record);
  const { chainId, spender, allowance, isUnlimited } = record;
  const text = (key: TextIn<"revokeSmartContractScreen">) => t(`revokeSmartContractScreen.${key}`);
  // The allowance is in the token's smallest unit: 1500000 with 6 decimals stands for 1.5. An
  // unlimited approval shows a word in place of this amount.
  const amount = formatDisplayLongText(formatNumbericWithDecimals(formatBigNumber(allowance, token.decimals)));
  // The table's keys are lower-case addresses, so the spender has to be in lower case to be found.
  // A chain without a table, or a spender that is not in it, falls back to the shortened address.
  const name = contractListByChainId[chainId]?.[spender]?.name ?? formatDisplayAddress(spender);
  // Upper case is for this row; onPress passes the symbol as the token has it, and the sheet
  // changes the case itself.
  const symbol = token.symbol.toUpperCase();
  return (
    <View style={[styles.row, { borderColor: colors.seperator }]}>
      <WithChainLogo chain={{ chainId }}>
        <TokenPicture token={token} size={40} />
      </WithChainLogo>
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1}>
          <TextVYN semiBold accented>
            {isUnlimited ? text("unlimited") : `${text("limited")} ${amount}`}
          </TextVYN>{" "}
          {symbol}
        </TextVYN>
        <TextVYN typo="body" small sub numberOfLines={1}>
          {`${text("allowanceTo")} ${name}`}
        </TextVYN>
      </View>
      {isPending ? (
        <ActivityIndicator color={colors.primary} style={styles.end} />
      ) : (
        <Touchable
          aria-label={`${text("deny")} ${symbol} ${name}`}
          onPress={() => onPress({ ...record, symbol: token.symbol })}
          style={styles.end}
        >
          <AppIcon name="close-sharp" size={24} color={colors.text} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The spinner and the button share the 44 by 44 box of "end", so the row does not shift when one
 * replaces the other.
 */
const styles = createStyles({
  notice: { paddingHorizontal: MARGIN, paddingTop: 12 },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 72,
    marginHorizontal: MARGIN,
    borderBottomWidth: 1,
  },
  words: { flex: 1, gap: 2 },
  end: { width: 44, height: 44, alignItems: "center", justifyContent: "center" },
});
