import { useEffect, useState } from "react";
import { type StyleProp, StyleSheet, type ViewStyle } from "react-native";
import { Gradient } from "~/components/images/Gradient";
import { PictureOver } from "~/components/images/PictureOver";
import { TextVYN } from "~/components/TextVYN";
import { colorsOf } from "~/features/tokens/TickerDisc";
import { isKeptPicture, readPicture } from "~/services/nftPictures";
import type { NFTRecord } from "~/store/nft/state";

type NFTPictureProps = {
  nft: Pick<NFTRecord, "mediaUri" | "name" | "collectionName" | "collectionId">;
  /** How large the letters of its stand-in are. */
  letters?: number;
  style?: StyleProp<ViewStyle>;
};

/** The first letters of its first words: "Sand Castles" → "SC". */
const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .map((word) => /[\p{L}\p{N}]/u.exec(word)?.[0] ?? "")
    .join("")
    .slice(0, 2)
    .toUpperCase();

/** The address of a picture that the device keeps, once it is read; any other as it is. */
function usePictureAddress(address: string): string {
  const [read, setRead] = useState({ key: "", address: "" });
  useEffect(() => {
    if (!isKeptPicture(address)) return;
    let isWanted = true;
    readPicture(address).then((picture) => isWanted && setRead({ key: address, address: picture }));
    return () => {
      isWanted = false;
    };
  }, [address]);
  if (!isKeptPicture(address)) return address;
  return read.key === address ? read.address : "";
}

/** An NFT's picture. Where there is none, its collection's letters stand on the collection's own colour. */
export function NFTPicture({ nft, letters = 44, style }: NFTPictureProps) {
  const uri = usePictureAddress(nft.mediaUri);
  const [colour, shade] = colorsOf(nft.collectionId);
  return (
    <PictureOver source={{ uri }} style={style}>
      <Gradient colors={[colour, shade]} stops={[0, 1]} angle={150} aria-hidden style={styles.standIn}>
        <TextVYN bold fontSize={letters} lineHeight={letters * 1.3} color="#FFFFFF" numberOfLines={1}>
          {initialsOf(nft.collectionName || nft.name) || "?"}
        </TextVYN>
      </Gradient>
    </PictureOver>
  );
}

const styles = StyleSheet.create({
  standIn: { width: "100%", height: "100%", alignItems: "center", justifyContent: "center" },
});
