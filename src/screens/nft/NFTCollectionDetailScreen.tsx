/*
 * Shows one collection as a grid of two columns. The route brings a name and the ids of the
 * pieces, and the store supplies the pieces themselves. The list passes on ids alone, and each
 * tile selects its own NFT from the store, then hands its id to the detail screen when pressed.
 */
import { useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { List } from "~/components/List";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useRouteData } from "~/components/useRouteData";
import { formatNumbericWithDecimals } from "~/core/amounts";
import type { OpenedCollection } from "~/features/nft/CollectionCard";
import { NFTPicture } from "~/features/nft/NFTPicture";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { nftFromIdSelector, nftsFromIdsSelector } from "~/store/nft/selectors";
import type { RootState } from "~/store/types";

/** The pieces of one collection that the main wallet has. */
export default function NFTCollectionDetailScreen() {
  // State keeps the route data of the first render, so later changes to the route's parameters
  // have no effect here.
  const [{ collectionName, nftIds }] = useState(useRouteData<OpenedCollection>());
  // Hidden pieces are left out, and missing ids give an empty grid. Without a collection name the
  // title is taken from the first piece that remains.
  const shown = useSelector((state: RootState) => nftsFromIdsSelector(state, nftIds ?? [], { excludeHidden: true }));
  return (
    <Page fills title={collectionName || shown[0]?.name}>
      <List
        data={shown.map(({ id }) => id)}
        numColumns={2}
        keyExtractor={(id) => id}
        renderItem={({ item: id }) => <Piece id={id} />}
        contentContainerStyle={styles.list}
        showsVerticalScrollIndicator={false}
      />
    </Page>
  );
}

function Piece({ id }: { id: string }) {
  const nft = useSelector((state: RootState) => nftFromIdSelector(state, id));
  // The count is compared as text after formatting: "1" shows no badge, while "3" shows ×3.
  const count = formatNumbericWithDecimals(nft.quantity);
  return (
    <Touchable
      aria-label={nft.name}
      onPress={() => NavigationService.navigate(Screen_Name.NFTDetail, { data: id })}
      style={styles.piece}
    >
      <NFTPicture nft={nft} style={styles.picture} />
      {count !== "1" && (
        <View style={styles.count}>
          <TextVYN typo="caption" semiBold color="#FFFFFF">{`×${count}`}</TextVYN>
        </View>
      )}
      <TextVYN typo="caption" semiBold numberOfLines={2} paddingTop={6} paddingHorizontal={4}>
        {nft.name}
        {nft.description !== "" && <TextVYN typo="caption" sub>{` - ${nft.description}`}</TextVYN>}
      </TextVYN>
    </Touchable>
  );
}

/**
 * The list's 10 and a tile's 6 make a margin of 16 at the edges, with 12 between two tiles. The
 * badge is placed from the tile's edge, so its 14 puts it 8 inside the picture.
 */
const styles = createStyles({
  list: { paddingHorizontal: 10, paddingBottom: 24 },
  piece: { flex: 1, padding: 6 },
  picture: { width: "100%", aspectRatio: 1, borderRadius: 16 },
  count: {
    position: "absolute",
    top: 14,
    right: 14,
    borderRadius: 12,
    paddingHorizontal: 8,
    paddingVertical: 2,
    backgroundColor: "#000000A6",
  },
});
