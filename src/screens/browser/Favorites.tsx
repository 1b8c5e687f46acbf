/*
 * Draws two sections from the store, recommended dapps as tiles and bookmarks as rows, and puts
 * the same words under either title when there is nothing to show. Presses go to openPage, and
 * removing a bookmark goes straight to the store, whose change then draws the list anew. It does
 * not scroll by itself, which is why both lists are kept short.
 */
import { View } from "react-native";
import { useSelector } from "react-redux";
import { AppImages } from "~/components/images/appImages";
import { SectionTitle } from "~/components/SectionTitle";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { openPage } from "~/features/browser/openPage";
import { useTranslation } from "~/i18n";
import { staticDispatch } from "~/store/access";
import { removeBookmarkTabAction } from "~/store/browser/actions";
import { bookmarkSeletor, dappsSelector } from "~/store/browser/selectors";
import { DappTile } from "./DappTile";
import { PageRow } from "./PageRow";

/** The first dapps of the catalogue, and the user's own favourites. */
export function Favorites({ onSeeMore }: { onSeeMore: () => void }) {
  const { t } = useTranslation();
  // Cut outside the selector: a slice made inside would be a new array on every call, and
  // useSelector would take it for a change.
  const dapps = useSelector(dappsSelector).slice(0, 4);
  const bookmarks = useSelector(bookmarkSeletor).slice(0, 10);
  const nothing = (
    <TextVYN sub textAlign="center" paddingVertical={24}>
      {t("DappBrowserSCreen.emptyFavoriteLabel")}
    </TextVYN>
  );

  // Two tiles of 48% fill a row and leave 4% between them, so four dapps make two rows. A single
  // one gets the full width.
  return (
    <View style={styles.body}>
      <SectionTitle action={{ label: t("DappBrowserSCreen.labelSeeMore"), onPress: onSeeMore }}>
        {t("DappBrowserSCreen.labelRecommends")}
      </SectionTitle>
      {dapps.length ? (
        <View style={styles.dapps}>
          {dapps.map((dapp) => (
            <DappTile key={dapp.url + dapp.name} dapp={dapp} width={dapps.length > 1 ? "48%" : "100%"} />
          ))}
        </View>
      ) : (
        nothing
      )}

      <SectionTitle>{t("DappBrowserSCreen.labelFavorite")}</SectionTitle>
      {bookmarks.length
        ? bookmarks.map((page) => (
            <PageRow
              key={page.id + page.url}
              page={page}
              fallback={AppImages.splash}
              onPress={() => openPage(page)}
              onRemove={() => staticDispatch(removeBookmarkTabAction(page))}
            />
          ))
        : nothing}
    </View>
  );
}

const styles = createStyles({
  body: { paddingHorizontal: MARGIN },
  dapps: { flexDirection: "row", flexWrap: "wrap", justifyContent: "space-between", rowGap: 8 },
});
