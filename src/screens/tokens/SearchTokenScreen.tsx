/*
 * Lists tokens that can be switched on or off for the main wallet. The rows join two sources: the
 * tokens already shown, filtered here by the query, and those that `useTokenSearch` finds. Typing
 * goes through both hooks, and scrolling to the end asks the search for more. Each row reads its
 * own switch from the store, so a tap changes the store and the row follows, without any state in
 * this screen.
 */
import { memo, useMemo } from "react";
import { useSelector } from "react-redux";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, NoFlexContainer, SSafeAreaView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { Notice } from "~/components/Notice";
import { SearchInputProps } from "~/components/SearchInput";
import { SkeletonRows } from "~/components/SkeletonRows";
import { COLUMN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { MarketLogo } from "~/features/tokens/MarketLogo";
import { PickerRow } from "~/features/tokens/PickerRow";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { smartContractSearchSupportsSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { bringToken, hideToken, nameOf } from "./switchToken";
import { useShownTokens } from "./useShownTokens";
import { type ListedToken, useTokenSearch } from "./useTokenSearch";

/**
 * It uses nothing from a component, so one function outside serves both the plus in the header and
 * the link below the list.
 */
const openImport = () => NavigationService.navigate(Screen_Name.AddNewToken);

/** Which tokens the main wallet shows: its own first, at once, and then what the market knows. */
export default function SearchTokenScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { shown, arrange } = useShownTokens();
  const search = useTokenSearch();

  // Own matches lead, and the rest follows without repeats. With own [a] and found [b, a, b], the
  // map holds a and b, a is deleted, and the rows are [a, b]. Unique ids matter because they are
  // the list's keys.
  const rows = useMemo(() => {
    const needle = search.query.trim().toLowerCase();
    // Name and symbol are searched as one text, so "coin bt" matches "Bitcoin BTC". An empty query
    // is contained in every text and keeps all own tokens.
    const own = shown.filter(({ name, symbol }) => `${name} ${symbol}`.toLowerCase().includes(needle));
    const all = new Map([...own, ...search.found].map((token) => [token.id, token]));
    for (const { id } of own) all.delete(id);
    return [...own, ...all.values()];
  }, [shown, search.found, search.query]);

  // `arrange` runs on each change of the text, before the new query is handed to the search.
  const type = (text: string) => {
    arrange();
    search.type(text);
  };

  // "Not found" is said only when there is a query, no row, no search under way and no failure.
  // Otherwise an unfinished or failed search would pass for an empty result.
  return (
    <FlexContainer>
      <CommonHeader
        title={t("searchTokenScreen.headerTitle")}
        right={
          <Touchable aria-label={t("searchTokenScreen.importLabel")} small onPress={openImport}>
            <AppIcon name="add-round" size={28} color={colors.text} />
          </Touchable>
        }
      />
      <SSafeAreaView marginBottom={0}>
        <NoFlexContainer {...COLUMN} alignItems="stretch" paddingHorizontal={16} paddingTop={8} gap={16}>
          <SearchInputProps placeholder={t("searchTokenScreen.placeHolderText")} onChangeText={type} />
          <TextVYN typo="body" semiBold sub paddingBottom={4}>
            {t(
              search.query && !rows.length && !search.isWaiting && !search.hasFailed
                ? "searchTokenScreen.notFound"
                : "searchTokenScreen.headerLabel",
            )}
          </TextVYN>
          {search.hasFailed && (
            <Notice onRetry={search.retry} needs="API_URL">
              {t("notLoaded")}
            </Notice>
          )}
        </NoFlexContainer>
        <List
          data={rows}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <TokenRow token={item} />}
          keyboardShouldPersistTaps="handled"
          onEndReachedThreshold={0.1}
          onLoadMore={search.lookFurther}
          ListEmptyComponent={search.isWaiting ? <SkeletonRows /> : undefined}
          ListFooterComponent={<ImportLink />}
        />
      </SSafeAreaView>
    </FlexContainer>
  );
}

/**
 * `memo` spares rows whose token object is unchanged when the screen renders again. The switch
 * still stays current, because the row subscribes to the store by itself.
 */
const TokenRow = memo(function TokenRow({ token }: { token: ListedToken }) {
  const isOn = useSelector((state: RootState) => smartContractSearchSupportsSelector(state)[token.id] !== undefined);
  // Which way a tap goes is decided by the store's state at the last render, not by a flag of the
  // row.
  const change = () => (isOn ? hideToken(token) : bringToken(token));
  // The displayed name goes through `nameOf`, as does the one that `bringToken` stores, so both
  // read the same. The filter above compares the unchanged name.
  const name = nameOf(token.name);
  return (
    <PickerRow
      logo={<MarketLogo asset={token} size={36} />}
      symbol={token.symbol}
      name={name}
      chain={token.chain_info}
      isOn={isOn}
      onPress={change}
    />
  );
});

function ImportLink() {
  const { t } = useTranslation();
  return (
    <Touchable onPress={openImport}>
      <NoFlexContainer paddingVertical={24} paddingHorizontal={16} gap={4}>
        <TextVYN sub>{t("searchTokenScreen.footerLabel")}</TextVYN>
        <TextVYN semiBold accented>
          {t("searchTokenScreen.importLabel")}
        </TextVYN>
      </NoFlexContainer>
    </Touchable>
  );
}
