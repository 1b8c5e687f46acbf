/*
 * Lists the friends whom the main wallet has invited directly, page by page, below the summary of
 * level 1. The summary comes from the store, while the rows are asked from the referral service
 * through a login for that wallet. Paging, retrying and refreshing are left to usePages, and the
 * list passes its scroll and pull gestures on to it. A row shows its place, a shortened address
 * and whether that friend has completed.
 */
import { View } from "react-native";
import { useSelector } from "react-redux";
import { successInk, warningInk } from "~/components/colors";
import { RowContainer } from "~/components/containers";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { Page } from "~/components/Page";
import { SkeletonRows } from "~/components/SkeletonRows";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { PAGE_SIZE, usePages } from "~/components/usePages";
import { formatDisplayAddress } from "~/core/addresses";
import { useTranslation } from "~/i18n";
import { withReferralLogin } from "~/keys/withReferralLogin";
import type { Invitee } from "~/services/referralApi";
import { referralLevelSelector } from "~/store/referral/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { LevelFacts } from "./LevelBadge";

/** The friends that the main wallet has invited itself. */
export default function ReferralLevelDetailScreen() {
  const { t } = useTranslation();
  const wallet = useSelector(mainWalletSelector);
  // Without a main wallet the page keeps its title and stays empty. The key gives another wallet a
  // new list, so rows loaded for the former one cannot remain on the screen.
  return (
    <Page fills title={`${t("referralLevelDetailScreen.title")} 1`}>
      {wallet && <Invitees key={wallet.address} wallet={wallet} />}
    </Page>
  );
}

function Invitees({ wallet }: { wallet: WalletInfo }) {
  // Level 1 is fixed here as it is in the request and in the title; all three have to change
  // together.
  const entry = useSelector((state: RootState) => referralLevelSelector(state, wallet.address, 1));
  // The address identifies a friend, both for the paging and for the list's row keys.
  const { rows, isLoading, hasFailed, loadMore, retry, refresh } = usePages<Invitee>({
    idOf: ({ address }) => address,
    // Asks for one page of PAGE_SIZE friends, limited to level 1. The login wraps each request, so
    // later pages go through it just like the first.
    ask: (page) =>
      withReferralLogin(wallet, (api) =>
        api.getListInvitee({ limit: PAGE_SIZE, page, canLoadMore: true, invitee_levels: [1] }),
      ),
  });
  // An empty list has three faces: placeholder rows while loading, an error with a retry after a
  // failure, and otherwise the header alone. The sign for loading more waits until there are rows,
  // so it does not appear together with the placeholders.
  return (
    <List
      data={rows}
      keyExtractor={({ address }) => address}
      renderItem={({ item, index }) => <Friend friend={item} place={index + 1} />}
      ListHeaderComponent={
        <View style={styles.header}>
          <LevelFacts entry={entry} />
        </View>
      }
      ListEmptyComponent={isLoading ? <SkeletonRows /> : hasFailed ? <ErrorState onRetry={retry} /> : undefined}
      onEndReachedThreshold={0.3}
      onLoadMore={loadMore}
      loadingMore={isLoading && rows.length > 0}
      onRefresh={refresh}
    />
  );
}

/**
 * The place is the row's index plus one, counted over the loaded rows and not within a page, so
 * the first row reads "1.".
 */
function Friend({ friend: { address, isValid }, place }: { friend: Invitee; place: number }) {
  const { t } = useTranslation();
  const colors = useColors();
  // One colour serves both the word and the icon; the icon itself is the same in either state.
  const color = isValid ? successInk(colors) : warningInk(colors);
  return (
    <View style={[styles.row, { borderColor: colors.seperator }]}>
      <TextVYN>{`${place}. ${formatDisplayAddress(address, 8)}`}</TextVYN>
      <RowContainer gap={6}>
        <TextVYN typo="body" small color={color}>
          {t(`referralLevelDetailScreen.${isValid ? "completed" : "invited"}`)}
        </TextVYN>
        <AppIcon name="done_all-round" size={16} color={color} />
      </RowContainer>
    </View>
  );
}

const styles = createStyles({
  header: { paddingHorizontal: MARGIN, paddingVertical: 12 },
  row: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    minHeight: 52,
    marginHorizontal: MARGIN,
    borderBottomWidth: 1,
  },
});
