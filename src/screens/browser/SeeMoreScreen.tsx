/*
 * Lists every dapp or every bookmark, as the route's `mode` decides, under the title that the
 * route also brings. The rows come straight from the store, and pressing one hands its page to
 * `openPage`. An empty list gives way to a message.
 */
import { useRoute } from "@react-navigation/native";
import { useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { List } from "~/components/List";
import { Page } from "~/components/Page";
import { createStyles, MARGIN } from "~/components/styles";
import { openPage } from "~/features/browser/openPage";
import { useTranslation } from "~/i18n";
import { bookmarkSeletor, dappsSelector } from "~/store/browser/selectors";
import type { BrowserTab, Dapp } from "~/store/browser/state";
import { PageRow } from "./PageRow";

/** The whole catalogue, or all favourites. */
export default function SeeMoreScreen() {
  const { t } = useTranslation();
  const { params } = useRoute();
  // State without a setter keeps the params of the first render. A route without params still
  // works: `mode` is undefined and the title becomes an empty string.
  const [{ mode, title }] = useState((params ?? {}) as { mode?: string; title?: string });
  // Every mode other than "dapp", a missing one included, leads to the bookmarks.
  const pages: (Dapp | BrowserTab)[] = useSelector<never, (Dapp | BrowserTab)[]>(
    mode === "dapp" ? dappsSelector : bookmarkSeletor,
  );
  // The key joins url and position, so two entries with the same url still get different keys.
  return (
    <Page fills title={title ?? ""}>
      {pages.length ? (
        <List
          data={pages}
          keyExtractor={(page, at) => `${page.url} ${at}`}
          contentContainerStyle={styles.list}
          renderItem={({ item }) => (
            <View style={styles.row}>
              <PageRow page={item} look="card" fallback={AppImages.splash} onPress={() => openPage(item)} />
            </View>
          )}
        />
      ) : (
        <EmptyState>{t("DappBrowserSCreen.emptyFavoriteLabel")}</EmptyState>
      )}
    </Page>
  );
}

const styles = createStyles({ list: { paddingHorizontal: MARGIN, paddingTop: 8 }, row: { paddingBottom: 16 } });
