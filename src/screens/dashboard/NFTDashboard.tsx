/*
 * Lists the main wallet's NFTs by chain, with collections in rows of a fixed number of places, and
 * starts the search for them. An effect dispatches the fetch; the results come back through the
 * store's selectors, are flattened into one array of rows and drawn by a single list. Folding a
 * chain only leaves its collection rows out of that array. With no sections at all, one row takes
 * their place and shows waiting, failure or emptiness, with a button to import an NFT.
 */
import { type ReactElement, useEffect, useMemo, useRef, useState } from "react";
import { ActivityIndicator, LayoutAnimation, View } from "react-native";
import { useSelector } from "react-redux";
import { chainConfigs } from "~/chains/catalogue/labels";
import { Button } from "~/components/Button";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { List, type ListRef } from "~/components/List";
import { Notice } from "~/components/Notice";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useCountRender } from "~/components/useCountRender";
import { CollectionCard } from "~/features/nft/CollectionCard";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { fetchNFTs } from "~/store/nft/actions";
import {
  COLLECTIONS_IN_ROW,
  failedNFTsSelector,
  loadingNFTsSelector,
  type NFTCollectionCard,
  type NFTDashboardSection,
  nftDashboardSelector,
} from "~/store/nft/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { ChainHeader } from "./ChainHeader";

type NFTDashboardProps = {
  /** Looks for NFTs whenever this turns true. */
  focused: boolean;
  /** What scrolls away above the rows. */
  header: ReactElement;
  /** What stays at the top once it is scrolled up to there. */
  tabs?: ReactElement;
  refreshing: boolean;
  onRefresh: () => void;
};

/** A chain, a row of its collections, or something that is there once. */
type Row = { key: string; chainId?: number; cards?: NFTCollectionCard[]; element?: ReactElement };

/**
 * Index 0 is the tabs row. Kept outside the component, so the list gets the same array on each
 * render.
 */
const FIRST = [0];

/**
 * The heading stays when folded, or there would be nothing to press to open it again. Collections
 * a and b in one row give it the key "a,b".
 */
const rowsOf = ({ section: { chainId }, data }: NFTDashboardSection, isOpen: boolean): Row[] => [
  { key: String(chainId), chainId },
  // Named by what is in it: collections may move from one row to another.
  ...(isOpen ? data.map((cards) => ({ key: cards.map(({ collectionId }) => collectionId).join(), cards })) : []),
];

const addNFT = () => NavigationService.navigate(Screen_Name.NFTImportScreen);

/** The NFTs of the main wallet, by chain and collection. */
export function NFTDashboard({ focused, header, tabs, refreshing, onRefresh }: NFTDashboardProps) {
  useCountRender();
  const { sections } = useSelector(nftDashboardSelector);
  const wallet = useSelector(mainWalletSelector)?.address;
  const { stateSetUpWallet } = useVYNContext();
  const [folded, setFolded] = useState<readonly number[]>([]);
  // The wallet for which a search was last started, not finished; whether one is running is read
  // from the store.
  const [searched, setSearched] = useState<string>();
  const list = useRef<ListRef<Row>>(null);

  // Another wallet has other NFTs, which can be read only once it is connected.
  useEffect(() => {
    // Runs again when one of the three changes, so each return of the focus searches anew, while
    // losing it does nothing.
    if (!focused || !wallet || !stateSetUpWallet) return;
    search();
    setSearched(wallet);
  }, [focused, wallet, stateSetUpWallet]);

  const found = useMemo(
    () => sections.flatMap((section) => rowsOf(section, !folded.includes(section.section.chainId))),
    [sections, folded],
  );

  const fold = (chainId: number) => {
    // Both preparations must precede the state change, since they apply to the layout that follows
    // it.
    list.current?.prepareForLayoutAnimationRender();
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setFolded(folded.includes(chainId) ? folded.filter((other) => other !== chainId) : [...folded, chainId]);
  };

  // Tabs must come first, as FIRST points there. Folding everything does not bring up Nothing:
  // each section keeps its heading, so found is empty only without sections.
  const rows: Row[] = [
    ...(tabs ? [{ key: "tabs", element: tabs }] : []),
    found.length
      ? { key: "add", element: <Add /> }
      : { key: "nothing", element: <Nothing isSearched={searched === wallet} /> },
    ...found,
  ];
  // The item types keep unlike rows apart when views are reused: a row that exists once has its
  // own key as type, so it is not mixed with cards or headings.
  return (
    <List
      ref={list}
      data={rows}
      stickyHeaderIndices={tabs && FIRST}
      keyExtractor={({ key }) => key}
      getItemType={({ key, element, cards }) => (element ? key : cards ? "cards" : "chain")}
      renderItem={({ item }) => {
        // A missing item ends up with no chainId and draws nothing.
        const { chainId, cards, element }: Partial<Row> = item ?? {};
        if (element) return element;
        if (cards) return <Cards cards={cards} />;
        if (chainId === undefined) return null;
        // A chain without a config gets empty names instead of breaking the row.
        const { title = "", shortName = "" } = chainConfigs[chainId] ?? {};
        const chain = { chainId, name: title, protocol: shortName };
        return (
          <ChainHeader hasNoFigures chain={chain} isOpen={!folded.includes(chainId)} onFold={() => fold(chainId)} />
        );
      }}
      ListHeaderComponent={header}
      ListFooterComponent={<View style={{ height: folded.length ? 100 : 16 }} />}
      // New NFTs must not move the page while the user reads it.
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      refreshing={refreshing}
      onRefresh={onRefresh}
    />
  );
}

const search = () => staticDispatch(fetchNFTs());

function Add() {
  const { t } = useTranslation();
  const hasFailed = useSelector(failedNFTsSelector);
  return (
    <View style={styles.add}>
      <Button outline small block icon="add-filled" onClick={addNFT}>
        {t("nftDashboardScreen.addNFT")}
      </Button>
      {hasFailed && <Incomplete />}
    </View>
  );
}

function Incomplete() {
  const { t } = useTranslation();
  return (
    <Notice onRetry={search} needs="MORALIS_API_KEY_1">
      {t("nftDashboardScreen.incomplete")}
    </Notice>
  );
}

const PLACES = Array.from({ length: COLLECTIONS_IN_ROW }, (_, place) => place);

/**
 * Each place is filled, with an empty view where a card is missing. That view takes a share of the
 * width, so the cards of a short row do not spread into it.
 */
const Cards = ({ cards }: { cards: NFTCollectionCard[] }) => (
  <View style={styles.row}>
    {PLACES.map((place) => {
      const card = cards[place];
      return card ? <CollectionCard key={place} card={card} /> : <View key={place} style={styles.gap} />;
    })}
  </View>
);

/** The way to bring one in is there from the start: a list may take long, and never hear of some. */
function Nothing({ isSearched }: { isSearched: boolean }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // Until a search has started for this wallet it counts as loading, so "noNFTs" does not flash up
  // before the first search or just after the wallet changed.
  const isLoading = useSelector(loadingNFTsSelector) || !isSearched;
  const hasFailed = useSelector(failedNFTsSelector);
  const waiting = (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={primary} />
    </View>
  );
  // While loading or after a failure the text is doNotSeeYourNFTs; noNFTs is left for when neither
  // holds and there is still nothing to list.
  return (
    <View style={styles.nothing}>
      <EmptyState
        picture={isLoading ? waiting : AppImages.onboarding.first}
        action={{ label: t("nftDashboardScreen.importNFTs"), onPress: addNFT }}
      >
        {t(`nftDashboardScreen.${isLoading || hasFailed ? "doNotSeeYourNFTs" : "noNFTs"}`)}
      </EmptyState>
      {hasFailed && <Incomplete />}
    </View>
  );
}

const styles = createStyles({
  add: { paddingHorizontal: 16, paddingTop: 16, gap: 12 },
  row: { flexDirection: "row", gap: 12, paddingHorizontal: 16, paddingTop: 12 },
  gap: { flex: 1 },
  nothing: { paddingHorizontal: 16 },
  // As high as the picture that takes its place: the button below does not move.
  waiting: { height: 160, justifyContent: "center" },
});
