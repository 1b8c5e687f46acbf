import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { AppImages } from "~/components/images/appImages";
import { Picture, type PictureSource } from "~/components/images/Picture";
import { useFailedPicture } from "~/components/images/useFailedPicture";
import { TickerDisc } from "./TickerDisc";

// Rows come and go: a logo that is on the device already does not begin as a disc again.
const arrived = new Set<unknown>();

type CoinPictureProps = {
  source: PictureSource;
  /** A picture of the app that the coin also goes by. */
  packed?: PictureSource;
  ticker: string;
  size: number;
};

/** A round logo. Until it has arrived, and for good when there is none, the coin shows what the app has: its ticker. */
export function CoinPicture({ source, packed, ticker, size }: CoinPictureProps) {
  const { address, failed, onError } = useFailedPicture(source);
  const [, redraw] = useState<unknown>();
  const isRemote = typeof address === "string" && address.startsWith("http");
  const onLoad = () => {
    arrived.add(address);
    redraw(address);
  };
  const round = { width: size, height: size, borderRadius: size / 2 };

  return (
    <View style={[styles.box, round]}>
      {(failed || (isRemote && !arrived.has(address))) &&
        (ticker && !packed ? (
          <TickerDisc ticker={ticker} size={size} />
        ) : (
          <Picture source={packed ?? AppImages.crypto.default} style={round} />
        ))}
      {!failed && <Picture source={source} style={StyleSheet.absoluteFill} onLoad={onLoad} onError={onError} />}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: "hidden" } });
