/*
 * Draws one square tile for a collection and opens its detail screen on a press. The first NFT
 * serves only the tile, for the picture and as a spare name; the rest of the card travels on as
 * the screen's parameters. Being memoised, the tile draws again for a new `card` object or a
 * change of colours, so a changed collection must arrive as a new object.
 */
import { memo } from "react";
import { View } from "react-native";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { NFTPicture } from "~/features/nft/NFTPicture";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { NFTCollectionCard } from "~/store/nft/selectors";

/** What the screen of a collection is opened with. */
export type OpenedCollection = Omit<NFTCollectionCard, "firstNFT">;

/** A collection on the Wallet tab: its first picture, its name, and how many pieces of it one has. */
export const CollectionCard = memo(function CollectionCard({ card }: { card: NFTCollectionCard }) {
  const colors = useColors();
  // Takes `firstNFT` out, so that `data` fits `OpenedCollection`.
  const { firstNFT, ...data } = card;
  // With an empty collection name, a first NFT called "Cat" and 3 pieces, the tile is announced as
  // "Cat (3)". If both names are empty, the name plate is left out.
  const name = card.collectionName || firstNFT.name;
  return (
    <Touchable
      aria-label={`${name} (${card.nftIds.length})`}
      onPress={() =>
        NavigationService.navigate(Screen_Name.NFTCollectionDetail, { data: data satisfies OpenedCollection })
      }
      style={[styles.card, { backgroundColor: colors.setting_item_color }]}
    >
      <NFTPicture nft={firstNFT} style={styles.picture} />
      <View style={styles.count}>
        <TextVYN typo="caption" semiBold color="#FFFFFF">
          {String(card.nftIds.length)}
        </TextVYN>
      </View>
      {name !== "" && (
        <View style={styles.name}>
          <TextVYN typo="caption" semiBold color="#FFFFFF" numberOfLines={2} textAlign="center">
            {name}
          </TextVYN>
        </View>
      )}
    </Touchable>
  );
});

// Readable on any picture.
const overPicture = "#000000A6";

/**
 * The card clips the picture to its round corners. The count is 24 high and at least 24 wide with
 * a radius of 12: a circle for one digit, a pill for longer numbers.
 */
const styles = createStyles({
  card: { flex: 1, aspectRatio: 1, borderRadius: 16, overflow: "hidden" },
  picture: { width: "100%", height: "100%" },
  count: {
    position: "absolute",
    top: 8,
    right: 8,
    minWidth: 24,
    height: 24,
    borderRadius: 12,
    paddingHorizontal: 7,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: overPicture,
  },
  name: {
    position: "absolute",
    bottom: 8,
    alignSelf: "center",
    maxWidth: "90%",
    borderRadius: 12,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: overPicture,
  },
});
