/*
 * Draws one dapp as a logo beside its name and description, both cut to a single line, and passes
 * the dapp to openPage when pressed. The width is left to the caller, as the tile serves in a
 * wrapping grid as well as in a strip that scrolls sideways.
 */
import { type DimensionValue, View } from "react-native";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { openPage } from "~/features/browser/openPage";
import type { Dapp } from "~/store/browser/state";

/** An entry of the catalogue. A press opens it in a new tab. */
export const DappTile = ({ dapp, width }: { dapp: Dapp; width: DimensionValue }) => (
  <Touchable onPress={() => openPage(dapp)} style={[styles.tile, { width }]}>
    <VYNImage source={{ uri: dapp.logo }} defaultSource={AppImages.unknown} style={styles.logo} />
    <View style={styles.words}>
      <TextVYN semiBold numberOfLines={1}>
        {dapp.name}
      </TextVYN>
      <TextVYN typo="caption" sub numberOfLines={1}>
        {dapp.description}
      </TextVYN>
    </View>
  </Touchable>
);

/**
 * The words take the width that the logo leaves, which is what makes a long name end in dots
 * instead of pushing past the tile.
 */
const styles = createStyles({
  tile: { flexDirection: "row", alignItems: "center", gap: 8, minHeight: 56 },
  logo: { width: 48, height: 48, borderRadius: 16 },
  words: { flex: 1 },
});
