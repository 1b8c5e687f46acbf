import { View } from "react-native";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { List } from "~/components/List";
import { SkeletonRows } from "~/components/SkeletonRows";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import type { NotificationEntry } from "~/services/gatewayApi";
import { formatContentWithWallet } from "~/services/messaging/walletNames";
import { listWalletSelector } from "~/store/wallet/selectors";
import { bodyOf, mayOpen, openNews } from "./newsRules";
import { useNotifications } from "./useNotifications";

/** The maker's news for the main wallet. */
export function NotificationActionScreen() {
  const { t } = useTranslation();
  const { rows, isLoading, hasFailed, refresh, retry, loadMore } = useNotifications();
  const empty = hasFailed ? (
    <ErrorState onRetry={retry} needs="API_VYN_CHAIN" />
  ) : isLoading ? (
    <SkeletonRows />
  ) : (
    <EmptyState picture={AppImages.notification}>{t("notificationScreen.emptyNotiLabel")}</EmptyState>
  );
  return (
    <List
      data={rows}
      keyExtractor={({ id }, at) => `${id}_${at}`}
      renderItem={({ item }) => <Entry entry={item} />}
      onRefresh={refresh}
      onEndReachedThreshold={0.1}
      onLoadMore={loadMore}
      loadingMore={isLoading && rows.length > 0}
      ListEmptyComponent={empty}
    />
  );
}

function Entry({ entry }: { entry: NotificationEntry }) {
  const colors = useColors();
  const wallets = useSelector(listWalletSelector);
  const { uri = "" } = entry;
  const opens = mayOpen(uri);
  return (
    <Touchable
      role={opens ? "link" : undefined}
      disabled={!opens}
      focusable={opens}
      onPress={() => openNews(uri)}
      style={[styles.row, { borderColor: colors.seperator }]}
    >
      <View style={styles.words}>
        <TextVYN typo="body" large bold>
          {formatContentWithWallet(entry.title ?? "", wallets)}
        </TextVYN>
        <TextVYN sub>{formatContentWithWallet(bodyOf(entry), wallets)}</TextVYN>
      </View>
      {opens && <AppIcon name="open_in_new-round" size={20} color={colors.textSub} />}
    </Touchable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    marginHorizontal: MARGIN,
    paddingVertical: 16,
    borderBottomWidth: 1,
  },
  words: { flex: 1, gap: 4 },
});
